import {withThousandsDots} from '../../values/thousands'

/** "1.234,5": as many decimals as there are, up to a limit. */
export function decimalText(value: number, mostDecimals = 3): string {
  const [whole = '0', decimals] = String(Number(value.toFixed(mostDecimals))).split('.')
  return withThousandsDots(Number(whole)) + (decimals ? `,${decimals}` : '')
}

/** "31,20": always two decimals. */
export function hundredths(value: number): string {
  const [whole = '0', decimals] = value.toFixed(2).split('.')
  return `${withThousandsDots(Number(whole))},${decimals}`
}
