import {withThousandsDots} from '../../values/thousands'

/** "1.234,5": as many decimals as there are, up to a limit. */
export function decimalText(value: number, mostDecimals = 3): string {
  const [whole = '0', decimals] = String(Number(value.toFixed(mostDecimals))).split('.')
  return withThousandsDots(Number(whole)) + (decimals ? `,${decimals}` : '')
}
