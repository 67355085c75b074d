/** Adds up numbers. Returns `undefined` unless all of them are known. */
export const sumOf = (numbers: readonly unknown[]): number | undefined =>
  numbers.every(number => typeof number === 'number') ? numbers.reduce((sum, number) => sum + number, 0) : undefined
