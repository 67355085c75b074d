import {openRoute} from '@/design/navigation'
import {copyText} from '@/platform/phone/clipboard'
import {walletLogFunnelScreenView} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {formatRut} from '@/values/rut'
import {wallet} from '../WalletStore'

export type AccountDataRow = {label: string; value: string}

/** Returns the data that a bank needs for a transfer to the wallet. */
export function accountDataRows(accountId = wallet().personalAccount?.cuentaId ?? ''): AccountDataRow[] {
  const {nombre, apellido, rut, mail} = userDataState.current.usuario
  return [
    {label: 'Nombre', value: `${nombre} ${apellido}`},
    {label: 'RUT', value: formatRut(rut)},
    {label: 'Banco', value: 'Orvel Pay'},
    {label: 'Tipo de cuenta', value: 'Cuenta Vista'},
    {label: 'Nº de cuenta', value: accountId},
    {label: 'Correo electrónico', value: mail},
  ]
}

/** Returns the data for a top-up during a checkout. */
export const topUpDataRows = (): AccountDataRow[] =>
  accountDataRows()
    .filter(({label}) => label !== 'Correo electrónico')
    .map(row => (row.label === 'Nombre' ? {...row, label: 'Nombre y apellido'} : row))

/** Formats the data as a text, with a line for each value. */
export const accountDataText = (rows = accountDataRows()) => rows.map(({value}) => value).join('\n')

/** Clears the clipboard, so that the user does not take an earlier copy for the account's data. */
const clearClipboard = () => copyText(' ')

/** Opens the data of an account, by default the personal one. */
export async function openAccountData(
  title: 'Compartir datos' | 'Abonar con Transferencia',
  accountId?: string,
): Promise<void> {
  await clearClipboard()
  walletLogFunnelScreenView(136, '/oPayAbonoTef_abonoTef', 'Orvel Pay - Abono con Transferencia', 'oPayAbonoTar')
  openRoute('/orvelpay/datos-cuenta', {title, accountId})
}

export async function openSalaryDeposit(): Promise<void> {
  await clearClipboard()
  openRoute('/orvelpay/sueldo')
}
