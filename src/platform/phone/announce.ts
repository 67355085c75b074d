/** Does nothing: browsers and Android announce changes of live regions by themselves. */
export const announce = (_text: string) => {}
