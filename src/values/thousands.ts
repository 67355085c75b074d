/** Returns "1.234.567" for 1234567. */
export function withThousandsDots(value: number): string {
  return Math.round(value)
    .toString()
    .replace(/\B(?=(\d{3})+$)/g, '.')
}

/** Returns "1.234,5" for 1234.5: at most `max` and at least `min` decimals, without further trailing zeros. */
export function decimalText(value: number, max = 3, min = 0): string {
  const [whole = '', decimals = ''] = value.toFixed(max).split('.')
  const told = decimals.replace(/0+$/, '').padEnd(min, '0')
  return withThousandsDots(Number(whole)) + (told && `,${told}`)
}

/** "1.234,50": always two decimals. */
export const hundredths = (value: number) => decimalText(value, 2, 2)

/** Returns "8,12" for the text "8.12". */
export const withComma = (figure: string) => figure.replace('.', ',')

/** "$12.500" */
export const pesos = (amount: number) => `$${withThousandsDots(amount)}`

/** "$12.500", or a dash when the back end does not say how much. */
export const pesosOrDash = (amount: number | undefined) => (amount === undefined ? '—' : pesos(amount))

/** "1.250", or a dash when the back end does not say how many. */
export const countOrDash = (count: number | undefined) => (count === undefined ? '—' : withThousandsDots(count))

/** "1.250 puntos", or "— puntos" when the back end does not say how many. */
export const inPoints = (points: number | undefined) => `${countOrDash(points)} ${points === 1 ? 'punto' : 'puntos'}`

/**
 * Returns the amount that the user is typing with dots between thousands, or `undefined` when it has more than `max`
 * digits.
 */
export function typedAmount(text: string, max: number): string | undefined {
  const digits = text.replace(/\D/g, '').replace(/^0+(?=\d)/, '')
  return digits.length > max ? undefined : digits && withThousandsDots(Number(digits))
}

/**
 * Returns the amount in pasted text without its cents: "12.500" for "Total: $12.500,00 el 5 de marzo". Returns
 * `undefined` if there is none, or several.
 */
export function pastedAmount(text: string): string | undefined {
  const joined = text.replace(/(\d)\s(?=\d{3}(?!\d))/g, '$1')
  const figures = joined.match(/(?:\$\s*)?\d[\d.,]*/g) ?? []
  const priced = figures.filter(figure => figure.startsWith('$'))
  const [amount, ...others] = priced.length ? priced : figures
  return others.length ? undefined : amount?.replace(/[.,]\d{1,2}$/, '')
}
