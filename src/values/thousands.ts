/** 1234567 as people write it in Chile: "1.234.567". */
export function withThousandsDots(value: number): string {
  return Math.round(value)
    .toString()
    .replace(/\B(?=(\d{3})+$)/g, '.')
}

/** "$12.500" */
export const pesos = (amount: number) => `$${withThousandsDots(amount)}`
