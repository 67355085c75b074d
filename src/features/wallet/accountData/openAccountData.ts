import {openRoute} from '@/design/navigation'
import {copyText} from '@/platform/phone/clipboard'
import {walletLogFunnelScreenView} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {formatRut} from '@/values/rut'
import {wallet} from '../WalletStore'

export type AccountDataRow = {label: string; value: string}

/** What a bank asks for before it transfers money to the wallet. */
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

/** What stands in a checkout, for who fills the wallet on the way to a payment. */
export const topUpDataRows = (): AccountDataRow[] =>
  accountDataRows()
    .filter(({label}) => label !== 'Correo electrónico')
    .map(row => (row.label === 'Nombre' ? {...row, label: 'Nombre y apellido'} : row))

/** The data as a text to send: a line for each value. */
export const accountDataText = (rows = accountDataRows()) => rows.map(({value}) => value).join('\n')

/** Nothing copied earlier may be taken for the account's data. */
const clearClipboard = () => copyText(' ')

/** Of the person's own account, unless another one is named. */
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
