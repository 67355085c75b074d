/** 1234567 as people write it in Chile: "1.234.567". */
export function withThousandsDots(value: number): string {
  return Math.round(value)
    .toString()
    .replace(/\B(?=(\d{3})+$)/g, '.')
}

/** "1.234,5": as many decimals as tell something, up to a limit, and at least so many. */
export function decimalText(value: number, most = 3, least = 0): string {
  const [whole = '', decimals = ''] = value.toFixed(most).split('.')
  const told = decimals.replace(/0+$/, '').padEnd(least, '0')
  return withThousandsDots(Number(whole)) + (told && `,${told}`)
}

/** "1.234,50": always two decimals. */
export const hundredths = (value: number) => decimalText(value, 2, 2)

/** A figure that comes as a text, such as "8.12", with the comma that people write here. */
export const withComma = (figure: string) => figure.replace('.', ',')

/** "$12.500" */
export const pesos = (amount: number) => `$${withThousandsDots(amount)}`

/** "$12.500", or a dash when the back end does not say how much. */
export const pesosOrDash = (amount: number | undefined) => (amount === undefined ? '—' : pesos(amount))

/** "1.250", or a dash when the back end does not say how many. */
export const countOrDash = (count: number | undefined) => (count === undefined ? '—' : withThousandsDots(count))

/** "1.250 puntos", or "— puntos" when the back end does not say how many. */
export const inPoints = (points: number | undefined) => `${countOrDash(points)} ${points === 1 ? 'punto' : 'puntos'}`

/** An amount that is being typed, with its thousands apart; nothing where it has more digits than it may have. */
export function typedAmount(text: string, most: number): string | undefined {
  const digits = text.replace(/\D/g, '').replace(/^0+(?=\d)/, '')
  return digits.length > most ? undefined : digits && withThousandsDots(Number(digits))
}

/** A copied amount as it is paid: "$ 12.500,00" is 12.500. */
export const withoutCents = (text: string) => text.replace(/[.,]\d{1,2}(?=\D*$)/, '')
