import {shareOrCopy} from '@/design/sharing'
import {accountDataRows, accountDataText} from './openAccountData'

/** Shares the data for transfers to an account, by default the personal one. */
export const shareAccountData = (rows = accountDataRows()): Promise<void> =>
  shareOrCopy(accountDataText(rows), 'Datos de la cuenta', 'Copiamos los datos de tu cuenta')
