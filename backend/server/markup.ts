/** Escapes text from a request for HTML and SVG. */
export const escape = (text: string) => text.replace(/[&<>"']/g, sign => `&#${sign.charCodeAt(0)};`)
