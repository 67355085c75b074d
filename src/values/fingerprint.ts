/** A 64-bit hash that shows whether a large text has changed. Not for security. */
export class Fingerprint {
  private one = 0xdeadbeef
  private other = 0x41c6ce57

  /** Appends the next piece of the text. */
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
