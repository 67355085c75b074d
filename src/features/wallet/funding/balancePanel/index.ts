import {balanceView} from '../../payment/BalanceView'
import {logPanelClick} from './logPanelClick'

export {TopUpActions} from './TopUpActions'
export {balanceView}

export async function toggleBalance(): Promise<void> {
  await balanceView().toggle()
  logPanelClick('verSaldo')
}
