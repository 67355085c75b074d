/** A number that ends a part of an address: "Calle 10 Oriente 1234, Talca" has 1234. */
export const extractStreetNumber = (address: string) => /\b(\d+)(?=\s*,|$)/.exec(address)?.[1] ?? ''

/** Puts the number behind the street, unless the address has one. */
export function withStreetNumber(address: string, number: string): string {
  if (!number || extractStreetNumber(address)) return address
  const [street, ...rest] = address.split(',')
  return [`${street} ${number}`, ...rest].join(',')
}
