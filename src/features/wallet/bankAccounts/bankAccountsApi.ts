import {resultOf} from '@/network/operation'
import {list, nonEmptyText, record, text, textOrNone, type Read} from '@/values/records'
import {heedClosedSession} from '../accountStates/heedClosedSession'
import {askGateway} from '../walletApi'

const readBankAccount = record({
  idDatosBancarios: nonEmptyText,
  rut: text,
  tipoCuenta: text,
  tipoCuentaId: text,
  idBanco: text,
  banco: text,
  nombre: textOrNone,
  alias: textOrNone,
  numeroCuenta: nonEmptyText,
  mail: textOrNone,
  logo: textOrNone,
})

/** A bank account of the user or of a contact, with the keys of the back end. */
export type TransferBankAccount = Read<typeof readBankAccount>

const readAnswer = record({contactosBancarios: list(readBankAccount)})

/**
 * Loads the bank accounts that are stored under a phone number. Those of the user are stored under the user's number.
 */
export async function getBanksByContactPhone(phone: string, pin?: string): Promise<TransferBankAccount[] | undefined> {
  const query = {contactoTelefono: phone.replaceAll('+', '')}
  const read = (data: unknown) => readAnswer(data).contactosBancarios
  return resultOf(heedClosedSession(await askGateway('gateway_cuentabancaria_get', query, read, {pin})))
}

/** Returns the account's alias, or the name of its owner. */
export const nameOfBankAccount = ({alias, nombre}: TransferBankAccount) => alias || nombre

/** "Cuenta Vista ****1234" */
export const shortBankAccount = ({tipoCuenta, numeroCuenta}: TransferBankAccount) =>
  `${tipoCuenta} ****${numeroCuenta.slice(-4)}`
