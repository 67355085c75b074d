import {isSignedOutOrCancelled} from '@/network/change'
import {log} from '@/platform/log'
import {lacks} from '@/values/records'
import {stripRutPunctuation} from '@/values/rut'
import {changeWallet} from '../changeWallet'
import {getBanksByContactPhone, type TransferBankAccount} from './bankAccountsApi'
import {bankAccountsOf} from './bankAccountsOf'

type Action = 'agregarCuenta' | 'editarCuenta' | 'borrarCuenta'

type Change = {
  /** The key under which the account is stored: the owner's phone number, or their RUT if there is none. */
  owner: string
  account: TransferBankAccount
  showLoader?: boolean
  /** The PIN of the payment after which the account is stored. Without it the app may ask for the PIN. */
  pin?: string
}

const isShown: Record<Action, (account: TransferBankAccount, now: TransferBankAccount[]) => boolean | undefined> = {
  agregarCuenta: ({idBanco, numeroCuenta}, now) =>
    now.some(known => known.idBanco === idBanco && known.numeroCuenta === numeroCuenta),
  editarCuenta: (account, now) =>
    now.some(known => (['idDatosBancarios', ...changeable] as const).every(key => known[key] === account[key])),
  borrarCuenta: ({idDatosBancarios}, now) => lacks(now, known => known.idDatosBancarios === idDatosBancarios),
}
const changeable = ['nombre', 'alias', 'mail', 'idBanco', 'tipoCuentaId', 'numeroCuenta'] as const

/** Adds, changes or deletes a stored bank account. */
export function changeBankAccount(action: Action, {owner, account, showLoader, pin}: Change) {
  const stored = bankAccountsOf(owner)
  const loadWith = async (pin: string) => {
    const accounts = await getBanksByContactPhone(owner, pin)
    if (accounts) stored.set(accounts)
    return accounts
  }
  const {logo: _, idDatosBancarios, ...details} = account
  const {rut, tipoCuenta, banco, numeroCuenta, alias} = account
  const datosBancarios = {
    ...(action === 'borrarCuenta' ? {rut, tipoCuenta, banco, numeroCuenta, alias} : details),
    // Only a new account gets a RUT without dots and hyphen; that of a stored one is sent back unchanged.
    ...(action === 'agregarCuenta' ? {rut: stripRutPunctuation(rut)} : {idDatosBancarios}),
  }
  return changeWallet<true, TransferBankAccount[]>(
    'gateway_cuentabancaria_post',
    {datosBancarios, contactoTelefono: owner.replaceAll('+', ''), accion: action},
    {
      before: stored.value,
      look: pin ? () => loadWith(pin) : stored.latest,
      shows: now => isShown[action](account, now),
    },
    {showLoader, pin},
  )
}

const maxTries = 3

/** Stores a newly typed account after a successful transfer, in the background. */
export async function keepBankAccount(change: Omit<Change, 'showLoader'>): Promise<void> {
  for (let tries = 0; tries < maxTries; tries++) {
    const answer = await changeBankAccount('agregarCuenta', {...change, showLoader: false})
    // A refusal without a code does not come from the wallet, so that the request is sent again.
    if (answer.kind === 'answer' || isSignedOutOrCancelled(answer) || (answer.kind === 'refused' && answer.code)) return
  }
  log.debug('[keepBankAccount] nobody has answered')
}
