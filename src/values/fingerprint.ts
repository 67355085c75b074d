/** The same for the same text, and another for nearly every other: tells whether something large has changed. */
export class Fingerprint {
  private one = 0xdeadbeef
  private other = 0x41c6ce57

  /** Goes on where the last piece ended. */
  add(text: string): this {
    let {one, other} = this
    for (let at = 0; at < text.length; at++) {
      const unit = text.charCodeAt(at)
      one = Math.imul(one ^ unit, 2654435761)
      other = Math.imul(other ^ unit, 1597334677)
    }
    this.one = one
    this.other = other
    return this
  }

  toString() {
    return [this.one, this.other].map(half => (half >>> 0).toString(36)).join('-')
  }
}
