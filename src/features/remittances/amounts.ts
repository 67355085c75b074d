/** "1.500.000" as a number; 0 when it is none. */
export function parseAmountText(text: string): number {
  const digits = text.replaceAll('.', '')
  return /^\d+$/.test(digits) ? Number(digits) : 0
}
