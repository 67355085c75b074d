import {inGreen} from '../colors'
import {wallet} from '../WalletStore'

/** A wallet that tells no limits has these. */
const usualLimits = {abonoEfectivo: 100_000, retiroEfectivo: 30_000}

/** The most that a till takes, or gives, at once. */
export function cashLimit(way: keyof typeof usualLimits) {
  const {maximo} = wallet().limits[way]
  return maximo < 1 ? usualLimits[way] : maximo
}

export const recommended = {text: 'Recomendado', color: inGreen}
