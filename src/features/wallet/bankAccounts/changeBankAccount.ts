import {log} from '@/platform/log'
import {stripRutPunctuation} from '@/values/rut'
import {changeWallet} from '../changeWallet'
import {ContactAccounts} from '../transfers/ContactAccounts'
import type {TransferBankAccount} from './bankAccountsApi'

type Action = 'agregarCuenta' | 'editarCuenta' | 'borrarCuenta'

type Change = {
  /** Under which the account is kept: a phone number, or the RUT of somebody without one. */
  phone: string
  account: TransferBankAccount
  /** Where the person sees it. */
  list?: ContactAccounts
  showLoader?: boolean
}

const isShown: Record<Action, (account: TransferBankAccount, now: TransferBankAccount[]) => boolean> = {
  agregarCuenta: ({idBanco, numeroCuenta}, now) =>
    now.some(known => known.idBanco === idBanco && known.numeroCuenta === numeroCuenta),
  editarCuenta: (account, now) =>
    now.some(known => (['idDatosBancarios', ...changeable] as const).every(key => known[key] === account[key])),
  borrarCuenta: ({idDatosBancarios}, now) => now.every(known => known.idDatosBancarios !== idDatosBancarios),
}
const changeable = ['nombre', 'alias', 'mail', 'idBanco', 'tipoCuentaId', 'numeroCuenta'] as const

/** Adds, changes or removes an account that is kept for transfers. */
export function changeBankAccount(action: Action, {phone, account, list = new ContactAccounts(), showLoader}: Change) {
  const {logo: _, idDatosBancarios, ...details} = account
  const {rut, tipoCuenta, banco, numeroCuenta, alias} = account
  const datosBancarios = {
    ...(action === 'borrarCuenta' ? {rut, tipoCuenta, banco, numeroCuenta, alias} : details),
    // What is kept already goes out as it stands.
    ...(action === 'agregarCuenta' ? {rut: stripRutPunctuation(rut)} : {idDatosBancarios}),
  }
  return changeWallet<true, TransferBankAccount[]>(
    'gateway_cuentabancaria_post',
    {datosBancarios, contactoTelefono: phone.replaceAll('+', ''), accion: action},
    {
      async look() {
        return (await list.load(phone)) ? list.accounts.value : undefined
      },
      shows: now => isShown[action](account, now),
    },
    {showLoader},
  )
}

const maxTries = 3

/** Money has reached an account that was typed for it: from now on it is there to choose. */
export async function keepBankAccount(change: Omit<Change, 'showLoader'>): Promise<void> {
  for (let tries = 0; tries < maxTries; tries++) {
    const answer = await changeBankAccount('agregarCuenta', {...change, showLoader: false})
    // Without a code it never arrived.
    if (answer.kind === 'answer' || (answer.kind === 'refused' && answer.code)) return
  }
  log.debug('[keepBankAccount] nobody has answered')
}
