/** Words from outside, as text between the tags of a page or a picture. */
export const escape = (text: string) => text.replace(/[&<>"']/g, sign => `&#${sign.charCodeAt(0)};`)
