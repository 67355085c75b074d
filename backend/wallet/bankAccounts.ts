import {randomUUID} from 'node:crypto'
import {flag, or, record, text, whole} from '../../src/values/records'
import {refused, result} from '../server/answers'
import {day} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import {plainRut, type User} from '../server/users'
import {banks, limits} from './account'
import {moveMoney, walletAccount} from './movements'
import {startOperation, tellOperation} from './operations'

/** An account at a bank to which somebody has sent money. */
export interface BankAccount {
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
    /** By the phone number of their owner, or the RUT of somebody without one; the person's own among them. */
    bankAccounts: Record<string, BankAccount[]>
    /** What has gone to accounts since they were new, by bank and number. */
    firstTransfers: Map<string, {since: number; pesos: number}>
  }
}

/** Money that is sent to an account with these last digits comes back. */
const unknownEnding = '0000'

export const bankAccounts: Feature = {
  newUser: () => ({bankAccounts: {}, firstTransfers: new Map()}),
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
    ana.bankAccounts[ana.phone] = [accountOf(ana, 0, 'Mi cuenta sueldo', '00218834501')]
    ana.bankAccounts[carla.phone] = [accountOf(carla, 1, '', '7702244190')]
  },
}

export const bankAccountOperations = {
  gateway_cuentabancaria_get: listBankAccounts,
  gateway_cuentabancaria_post: changeBankAccounts,
  gateway_egresoscca_crear: sendToBank,
  gateway_egresoscca_consultar: tellOperation,
}

const logoOf = (bankId: string) => banks.find(({id}) => id === bankId)?.urlImagenBanco ?? ''

function listBankAccounts({user, read}: UserCall) {
  const {contactoTelefono} = read({contactoTelefono: text})
  const accounts = user.bankAccounts[contactoTelefono] ?? []
  return result({contactosBancarios: accounts.map(account => ({...account, logo: logoOf(account.idBanco)}))})
}

const optional = or(text, '')

function changeBankAccounts({user, read}: UserCall) {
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
  const accounts = (user.bankAccounts[contactoTelefono] ??= [])
  const {idDatosBancarios: id, numeroCuenta, idBanco} = datosBancarios
  if (accion === 'agregarCuenta') {
    const isKnown = accounts.some(known => known.numeroCuenta === numeroCuenta && known.idBanco === idBanco)
    if (!isKnown) accounts.push({...datosBancarios, idDatosBancarios: randomUUID()})
    return result({})
  }
  const index = accounts.findIndex(({idDatosBancarios}) => idDatosBancarios === id)
  if (index < 0) return refused('No encontramos esta cuenta.', '404')
  if (accion === 'borrarCuenta') accounts.splice(index, 1)
  else accounts[index] = datosBancarios
  return result({})
}

const tooMuchForNew = `La primera transferencia a una nueva cuenta no puede exceder los $${limits.tefTercero.firstMax.toLocaleString('es-CL')} durante las primeras 24 horas.`

/** What has gone to an account in its first day; nothing for one that has been known for longer. */
function firstTransfersTo({world, user}: UserCall, key: string) {
  const known = Object.values(user.bankAccounts).flat()
  const first = user.firstTransfers.get(key)
  if (!first) return known.some(({idBanco, numeroCuenta}) => `${idBanco} ${numeroCuenta}` === key) ? undefined : 0
  return world.clock.now() > first.since + day ? undefined : first.pesos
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
  const businessId = user.businessAccounts.find(own => own.cuentaId === cuentaId)?.cuentaId
  if (!businessId && cuentaId !== user.accountNumber) return refused('No encontramos tu cuenta.', '400')
  const {minimo, maximo} = isOwn ? limits.tefCuentaPropia : limits.tefTercero
  if (pesos < minimo || pesos > maximo) return refused('Este monto está fuera de los límites.', '400')
  if (isOwn && plainRut(order.ccaRut) !== user.rut) return refused('La cuenta debe estar a tu nombre.', '400')
  const key = `${order.ccaBanco} ${number}`
  const sent = firstTransfersTo(call, key)
  if (sent !== undefined && sent + pesos > limits.tefTercero.firstMax) return refused(tooMuchForNew, '400')
  const hasMoney = () => world.ledger.balance(walletAccount(user, businessId)) >= pesos
  if (!hasMoney()) return refused('No tienes saldo suficiente en tu cuenta Orvel Pay.', '400')
  return startOperation(call, id => {
    if (number.endsWith(unknownEnding)) {
      return {reason: 'El banco no reconoce la cuenta de destino. Revisa sus datos.', screen: '2'}
    }
    if (!hasMoney()) return {reason: 'No tienes saldo suficiente en tu cuenta Orvel Pay.', screen: '1'}
    if (sent !== undefined) {
      const since = user.firstTransfers.get(key)?.since ?? world.clock.now()
      user.firstTransfers.set(key, {since, pesos: sent + pesos})
    }
    const title = isOwn ? 'Retiro a cuenta bancaria' : 'Transferencia a terceros'
    return moveMoney(world, user, {
      id,
      to: 'banks',
      ...(businessId && {accountId: businessId}),
      pesos,
      tipo: 'RETIROS',
      subTipo: isOwn ? 'RETIRO_TRANSFERENCIA' : 'RETIRO_CUENTA',
      gloss: {
        titulo: title,
        tituloDebito: title,
        subTitulo: order.ccaUsuarioNombre,
        tipoMovimiento: 'Transferencia bancaria',
        desdeTitulo: `${user.name} ${user.surname}`,
        desdeSubTitulo: 'Orvel Pay',
        desdeDetalle: `Cuenta N° ${cuentaId}`,
        haciaTitulo: order.ccaUsuarioNombre,
        haciaSubTitulo: bank,
        haciaDetalle: `Cuenta N° ${number}`,
        comentario: order.comentario,
      },
    })
  })
}
