import {OrvelToastController} from '@/design/toast'
import {shareText} from '@/platform/phone/share'
import {accountDataRows, accountDataText} from './openAccountData'

/** Shares the data for transfers to an account, by default the personal one. */
export async function shareAccountData(rows = accountDataRows()): Promise<void> {
  // The promise rejects when the user closes the phone's share sheet.
  const outcome = await shareText(accountDataText(rows), 'Datos de la cuenta').catch(() => undefined)
  if (outcome === 'copied') OrvelToastController.show('Copiamos los datos de tu cuenta', 'success', 3)
}
