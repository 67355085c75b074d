/*
 * Keeps the bank accounts that users store and sends wallet money to them. user.bankAccounts
 * groups the stored accounts by contact, while user.firstTransfers records by bank and number how
 * much went to an account in its first day. Storing and sending both note new accounts there, so
 * the cap on first transfers holds whichever happens first. sendToBank refuses a bad order at once
 * and leaves the payment to a callback of startOperation, which checks again before money moves.
 */
import {randomUUID} from 'node:crypto'
import {flag, or, record, text, whole} from '@/values/records'
import {refused, result} from '../server/answers'
import {day} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import {plainRut, type User} from '../server/users'
import {banks, limits} from './account'
import {movementTexts, ownSide} from './movementTexts'
import {complaintAboutPaying, moveMoney} from './movements'
import {startOperation, getOperation} from './operations'

/** A bank account that a user has stored. */
interface BankAccount {
  idDatosBancarios: string
  rut: string
  tipoCuenta: string
  tipoCuentaId: string
  idBanco: string
  banco: string
  nombre: string
  alias: string
  numeroCuenta: string
  mail: string
}

declare module '../server/users' {
  interface User {
    /** Stored accounts by the phone number of their owner, or by the RUT if it has none. Includes the user's own ones. */
    bankAccounts: Map<string, BankAccount[]>
    /** Pesos sent to each account, by bank and number, since it was stored or first used. */
    firstTransfers: Map<string, {since: number; pesos: number}>
  }
}

/** Transfers to accounts with these last digits are returned. */
const unknownEnding = '0000'

export const bankAccounts: Feature = {
  newUser: () => ({bankAccounts: new Map(), firstTransfers: new Map()}),
  // Seeded accounts get no entry in firstTransfers, so they count as known and the cap for new
  // accounts doesn't apply to them.
  seed({people: {ana, carla}}) {
    const accountOf = ({name, surname, rut, mail}: User, bank: number, alias: string, number: string): BankAccount => ({
      idDatosBancarios: `cuenta-${number}`,
      rut,
      tipoCuenta: 'Cuenta Corriente',
      tipoCuentaId: '1',
      idBanco: banks[bank]!.id,
      banco: banks[bank]!.name,
      nombre: `${name} ${surname}`,
      alias,
      numeroCuenta: number,
      mail,
    })
    ana.bankAccounts.set(String(ana.phone), [accountOf(ana, 0, 'Mi cuenta sueldo', '00218834501')])
    ana.bankAccounts.set(String(carla.phone), [accountOf(carla, 1, '', '7702244190')])
  },
}

export const bankAccountOperations = {
  gateway_cuentabancaria_get: listBankAccounts,
  gateway_cuentabancaria_post: changeBankAccounts,
  gateway_egresoscca_crear: sendToBank,
  gateway_egresoscca_consultar: getOperation,
}

/**
 * Gives an empty text for a bank that isn't in the list.
 */
const logoOf = (bankId: string) => banks.find(({id}) => id === bankId)?.urlImagenBanco ?? ''

function listBankAccounts({user, read}: UserCall) {
  const {contactoTelefono} = read({contactoTelefono: text})
  const accounts = user.bankAccounts.get(contactoTelefono) ?? []
  // The logo is added to the answer only and isn't stored with the account.
  return result({contactosBancarios: accounts.map(account => ({...account, logo: logoOf(account.idBanco)}))})
}

const optional = or(text, '')

function changeBankAccounts({user, read, now}: UserCall) {
  const {datosBancarios, contactoTelefono, accion} = read({
    accion: text,
    contactoTelefono: text,
    datosBancarios: record({
      idDatosBancarios: optional,
      rut: optional,
      tipoCuenta: optional,
      tipoCuentaId: optional,
      idBanco: optional,
      banco: optional,
      nombre: optional,
      alias: optional,
      numeroCuenta: text,
      mail: optional,
    }),
  })
  const accounts = user.bankAccounts.get(contactoTelefono) ?? []
  // The list may have just been created. It has to be in the map because the branches below change
  // it in place.
  user.bankAccounts.set(contactoTelefono, accounts)
  const {idDatosBancarios: id} = datosBancarios
  if (accion === 'agregarCuenta') {
    // The same bank and number under this contact counts as a repeat and succeeds without a second
    // entry.
    if (accounts.some(known => keyOf(known) === keyOf(datosBancarios))) return result({})
    // Must come before the push: firstTransfersTo takes a stored account without an entry for a
    // known one, so noting it afterwards would do nothing and the cap would not apply.
    noteNewAccount(user, keyOf(datosBancarios), now())
    accounts.push({...datosBancarios, idDatosBancarios: randomUUID()})
    return result({})
  }
  const index = accounts.findIndex(({idDatosBancarios}) => idDatosBancarios === id)
  if (index < 0) return refused('No encontramos esta cuenta.', '404')
  // An entry in firstTransfers survives the deletion, so storing that account again restarts
  // neither its day nor its total. Any action other than adding or deleting replaces the account.
  if (accion === 'borrarCuenta') accounts.splice(index, 1)
  else {
    // Comes before the replacement for the same reason as above. If bank and number stay the same,
    // the account doesn't become new again.
    noteNewAccount(user, keyOf(datosBancarios), now())
    accounts[index] = datosBancarios
  }
  return result({})
}

const tooMuchForNew = `La primera transferencia a una nueva cuenta no puede exceder los $${limits.tefTercero.firstMax.toLocaleString('es-CL')} durante las primeras 24 horas.`

/** Removes separators and leading zeros, which don't make another account. */
const plainNumber = (number: string) => number.replace(/\D/g, '').replace(/^0+/, '')
/**
 * Number '0021-8834501' at bank '001' gives '001 218834501', the same key as '00218834501'.
 */
const keyOf = ({idBanco, numeroCuenta}: Pick<BankAccount, 'idBanco' | 'numeroCuenta'>) =>
  `${idBanco} ${plainNumber(numeroCuenta)}`

/** Returns the pesos sent to an account within its first day, or `undefined` after that day. */
function firstTransfersTo({bankAccounts: saved, firstTransfers}: User, key: string, now: number) {
  const first = firstTransfers.get(key)
  // An entry takes precedence over the stored accounts, because a new account is usually among
  // them too. Exactly one day after the start still belongs to the first day.
  if (first) return now > first.since + day ? undefined : first.pesos
  // Without an entry, a stored account is a known one, and one that isn't stored is new with 0
  // pesos sent.
  return [...saved.values()].flat().some(account => keyOf(account) === key) ? undefined : 0
}

/** Notes a transfer to a new account. An account is new for one day after it was stored or first used. */
function noteNewAccount(user: User, key: string, now: number, pesos = 0) {
  if (firstTransfersTo(user, key, now) === undefined) return
  // Keeps the first moment, so further transfers add to the sum but don't prolong the day.
  const {since, pesos: sent} = user.firstTransfers.get(key) ?? {since: now, pesos: 0}
  user.firstTransfers.set(key, {since, pesos: sent + pesos})
}

function sendToBank(call: UserCall) {
  const {world, user, read} = call
  const order = read({
    monto: whole,
    cuentaId: text,
    ccaCuenta: text,
    ccaBanco: text,
    ccaNombreBanco: text,
    ccaUsuarioNombre: text,
    ccaRut: text,
    comentario: optional,
    esCuentaPersonal: flag,
  })
  const {monto: pesos, cuentaId, ccaNombreBanco: bank, ccaCuenta: number, esCuentaPersonal: isOwn} = order
  // Stays undefined for the personal account, which is how the calls below tell the two apart.
  const businessId = user.businessAccounts.find(own => own.cuentaId === cuentaId)?.cuentaId
  if (!businessId && cuentaId !== user.accountNumber) return refused('No encontramos tu cuenta.', '400')
  const {minimo, maximo} = isOwn ? limits.tefCuentaPropia : limits.tefTercero
  if (pesos < minimo || pesos > maximo) return refused('Este monto está fuera de los límites.', '400')
  if (isOwn && plainRut(order.ccaRut) !== user.rut) return refused('La cuenta debe estar a tu nombre.', '400')
  // A number without digits, or of zeros only, becomes empty in plainNumber and is refused.
  const isAccount = banks.some(({id}) => id === order.ccaBanco) && !!plainNumber(number)
  if (!isAccount) return refused('No encontramos la cuenta de destino.', '400')
  const key = keyOf({idBanco: order.ccaBanco, numeroCuenta: number})
  // Reads the clock, the sum and the balance anew on each call, as it runs both before the
  // operation starts and within it.
  const complaintNow = () => {
    const sent = firstTransfersTo(user, key, world.clock.now())
    // After 150,000 pesos on the first day, 50,000 more still pass and 50,001 don't.
    if (sent !== undefined && sent + pesos > limits.tefTercero.firstMax) return tooMuchForNew
    return complaintAboutPaying(world, user, pesos, businessId)
  }
  // A repeat of a transfer under way skips the check, since the transfer itself may have used up
  // the balance or the cap and the repeat would be refused wrongly.
  const isUnderWay = user.walletOperations.has(read({transaccionId: text}).transaccionId)
  const complaint = isUnderWay ? undefined : complaintNow()
  if (complaint) return refused(complaint, '400')
  return startOperation(call, [cuentaId, key, pesos].join(' '), id => {
    if (number.endsWith(unknownEnding)) {
      return {reason: 'El banco no reconoce la cuenta de destino. Revisa sus datos.', screen: '2'}
    }
    // Another payment may have changed the balance meanwhile.
    const late = complaintNow()
    if (late) return {reason: late, screen: '1'}
    // Noted only after the checks, so a transfer refused by them uses up nothing of the first-day
    // cap.
    noteNewAccount(user, key, world.clock.now(), pesos)
    return moveMoney(world, user, {
      id,
      to: 'banks',
      ...(businessId && {accountId: businessId}),
      pesos,
      tipo: 'RETIROS',
      subTipo: isOwn ? 'RETIRO_TRANSFERENCIA' : 'RETIRO_CUENTA',
      texts: movementTexts(
        isOwn ? 'Retiro a cuenta bancaria' : 'Transferencia a terceros',
        'Transferencia bancaria',
        ownSide(user, cuentaId),
        // The user's own accounts are named by their bank.
        isOwn ? [bank, `Cuenta N° ${number}`] : [order.ccaUsuarioNombre, bank, `Cuenta N° ${number}`],
        order.comentario,
      ),
    })
  })
}
