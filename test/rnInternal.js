/**
 * Both exports return 'div', so every requested component becomes a plain element.
 */
export default () => 'div'
export const codegenNativeComponent = () => 'div'
