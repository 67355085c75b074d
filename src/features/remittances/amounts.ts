/** Reads an amount such as "1.500.000". Returns 0 when the text is no number. */
export function parseAmountText(text: string): number {
  const digits = text.replaceAll('.', '')
  return /^\d+$/.test(digits) ? Number(digits) : 0
}
