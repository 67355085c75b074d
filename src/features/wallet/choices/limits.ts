import {inGreen} from '../colors'
import {wallet} from '../WalletStore'

/** A wallet that tells no limit has this one. */
const usualCashLimit = 100_000

export function cashLimit() {
  const {maximo} = wallet().limits.abonoEfectivo
  return maximo < 1 ? usualCashLimit : maximo
}

export const recommended = {text: 'Recomendado', color: inGreen}
