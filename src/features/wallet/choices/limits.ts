import {kitDoneGreen} from '@/design/palette'
import {defaultLimits} from '../walletData'
import {wallet} from '../WalletStore'

/** Returns the maximum that a store takes or pays out in one operation. */
export function cashLimit(way: 'abonoEfectivo' | 'retiroEfectivo') {
  const {maximo} = wallet().limits[way]
  return maximo < 1 ? defaultLimits[way].maximo : maximo
}

export const recommended = {text: 'Recomendado', color: kitDoneGreen}
