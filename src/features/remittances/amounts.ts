/** Reads an amount such as "1.500.000". Returns 0 when the text is no number. */
export function parseAmountText(text: string): number {
  // Dots only separate thousands: "60000.00" must not be read as six million.
  return /^(\d+|\d{1,3}(\.\d{3})+)$/.test(text) ? Number(text.replaceAll('.', '')) : 0
}
