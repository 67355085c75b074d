/** The same for the same text, and another for nearly every other: tells whether something large has changed. */
export function fingerprint(text: string): string {
  let [one, other] = [0xdeadbeef, 0x41c6ce57]
  for (let at = 0; at < text.length; at++) {
    const unit = text.charCodeAt(at)
    one = Math.imul(one ^ unit, 2654435761)
    other = Math.imul(other ^ unit, 1597334677)
  }
  return [one, other].map(half => (half >>> 0).toString(36)).join('-')
}
