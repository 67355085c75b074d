/** 1234567 as people write it in Chile: "1.234.567". */
export function withThousandsDots(value: number): string {
  return Math.round(value)
    .toString()
    .replace(/\B(?=(\d{3})+$)/g, '.')
}

/** "1.234,50": always two decimals. */
export function hundredths(value: number): string {
  const [whole, decimals] = value.toFixed(2).split('.')
  return `${withThousandsDots(Number(whole))},${decimals}`
}

/** "$12.500" */
export const pesos = (amount: number) => `$${withThousandsDots(amount)}`
