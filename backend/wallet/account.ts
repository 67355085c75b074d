/*
 * Serves the wallet's accounts: the home screen, the state of an account, accepted terms, contact
 * data and the opening of a business account. newUser fills the user fields declared here, and the
 * operations then read and change them, while balances aren't kept in those fields but asked from
 * world.ledger for each answer. changeFromOutside plays the part of the bank and causes the
 * situations that the operations react to, such as a blocked account or new terms. The banks and
 * limits are sent to the app and also exported, so that transfers are checked against the same
 * values.
 */
import {randomInt, randomUUID} from 'node:crypto'
import {flag, or, record, text, whole} from '@/values/records'
import {isValidRut} from '@/values/rut'
import {HttpError, refused, result} from '../server/answers'
import type {Call, Feature, UserCall} from '../server/feature'
import {link} from '../server/links'
import {goodCode} from '../server/answerFormat'
import {plainRut, type User} from '../server/users'
import type {World} from '../server/world'
import {converterPage, discountBanners, discountsPage, dollar} from './cardPages'
import {cardTerms, cardTexts, getCards} from './cards'
import {askForDeclarations, dueDeclarations} from './declarations'
import {movementTexts, ownSide} from './movementTexts'
import {moveMoney, walletAccount} from './movements'

/**
 * A list that exists at run time, so that changeFromOutside can check a text against it.
 * AccountState is derived from it, which keeps the type and the check in step.
 */
const accountStates = [
  'ACTIVA',
  'ACTIVANDO',
  'ASIGNADA',
  'BLOQUEADA',
  'BLOQUEADA_DURO',
  'CERRADA',
  'CERRADA_DURO',
] as const
type AccountState = (typeof accountStates)[number]

/** The account of a user's business. */
interface BusinessAccount {
  /**
   * Also the account number, since newAccountNumber supplies it and transfers look the account up
   * by it.
   */
  cuentaId: string
  name: string
  state: AccountState
}

interface ContactData {
  direccion: string
  numeroDireccion: string
  numeroDpto: string
  profesion: string
  profesionOtroFlag: boolean
  /**
   * Set by changeFromOutside and cleared once changeContactData has stored new data.
   */
  requiereActualizar: boolean
}

declare module '../server/users' {
  interface User {
    /** The number of the personal account, for transfers from banks. */
    accountNumber: string
    accountState: AccountState
    /**
     * In milliseconds; getHome sends it in seconds.
     */
    walletSince: number
    businessAccounts: BusinessAccount[]
    /** The number of a business account that was requested and is not ready yet. */
    comingAccountNumber?: string
    /** The app offers a business account. */
    hasBusiness: boolean
    contactData: ContactData
    /** The accepted version, or 0 for none. */
    acceptedWalletTerms: number
    /** The wallet can't be used until the new terms are accepted. */
    mustAcceptWalletTerms: boolean
  }
}

declare module '../server/world' {
  interface World {
    /** All numbers that were ever used. */
    accountNumbers: Set<string>
  }
}

/**
 * Raising the version makes the terms due for users who accepted a lower one, and acceptTerms then
 * takes no version but the new one.
 */
export const walletTerms = {version: 3, url: link('/resources/terminos/orvel-pay.html')}
export const privacy = {version: 2, url: link('/resources/terminos/privacidad.html')}

export const account: Feature = {
  open: {'POST local wallet': changeFromOutside},
  // New users count as having accepted the current terms, so getHome doesn't ask them for it. A
  // phone number of 56911111111 gives the account number 7911111111: the country code is dropped
  // and a 7 put in front.
  newUser: (user, world) => ({
    accountNumber: newAccountNumber(world, `7${String(user.phone).slice(2)}`),
    accountState: 'ACTIVA',
    walletSince: world.clock.now(),
    businessAccounts: [],
    hasBusiness: false,
    contactData: {
      direccion: 'Av. Providencia 1208, Providencia',
      numeroDireccion: '1208',
      numeroDpto: '',
      profesion: 'Comerciante',
      profesionOtroFlag: false,
      requiereActualizar: false,
    },
    acceptedWalletTerms: walletTerms.version,
    mustAcceptWalletTerms: false,
  }),
}

/** Returns the `usual` account number, which is derived from the phone number, or a random one if it was used before. */
function newAccountNumber(world: World, usual: string): string {
  // The set doesn't exist in a new world, so the first account creates it.
  world.accountNumbers ??= new Set()
  let number = usual
  // Keeps the leading digit, which is 7 for personal and 8 for business accounts, and pads the
  // random part to nine digits, so the length stays the same: a draw of 42 gives 7000000042.
  while (world.accountNumbers.has(number)) number = usual[0] + String(randomInt(1e9)).padStart(9, '0')
  world.accountNumbers.add(number)
  return number
}

export const accountOperations = {
  gateway_usuarios_consultar: getHome,
  gateway_cuentas_consultar: getAccount,
  gateway_usuarios_comercioscuentascrear: openBusinessAccount,
  gateway_cuentas_modificar: changeState,
  gateway_usuario_modificar: changeContactData,
  cuentas_terminoscondiciones_post: acceptTerms,
}

/** Changes a wallet as the bank would, for `/local/wallet`. */
function changeFromOutside({world, read}: Call) {
  // Fields that are left out stay undefined and leave their part of the wallet as it is.
  const {phone, state, terms, asksForData, declarations, sales, deposit} = read({
    phone: whole,
    state: or(text, undefined),
    terms: or(text, undefined),
    asksForData: or(flag, undefined),
    declarations: or(whole, undefined),
    sales: or(whole, undefined),
    deposit: or(whole, undefined),
  })
  const user = world.users.withPhone(phone)
  const accountState = accountStates.find(known => known === state)
  const business = user?.businessAccounts[0]
  // All checks come before the first change, so a request that is refused here leaves the user
  // untouched. An unknown state is refused, and so are sales for a user without a business
  // account.
  if (!user || (state && !accountState) || (sales && !business)) throw new HttpError(400)
  if (accountState) user.accountState = accountState
  // Any text makes the terms due again, because version 0 is below every real one; only 'blocking'
  // also locks the wallet until they are accepted.
  if (terms) Object.assign(user, {acceptedWalletTerms: 0, mustAcceptWalletTerms: terms === 'blocking'})
  // Compared with undefined because false is a meaningful value here, as 0 is for the declarations
  // below. For sales and deposit, 0 simply moves nothing.
  if (asksForData !== undefined) user.contactData.requiereActualizar = asksForData
  if (declarations !== undefined) askForDeclarations(world, user, declarations)
  if (sales) receive(world, user, sales, 'Clientes', business!.cuentaId)
  if (deposit) receive(world, user, deposit, 'Banco de la Costa')
  return {}
}

/** Moves money from a bank to the user's personal account, or to that of their business. */
function receive(world: World, user: User, pesos: number, from: string, accountId?: string) {
  // Each call gets a fresh id, because two equal deposits are two separate movements.
  moveMoney(world, user, {
    id: randomUUID(),
    from: 'banks',
    accountId,
    pesos,
    tipo: 'ABONOS',
    subTipo: 'TRANSFERENCIA',
    texts: movementTexts('Abono por transferencia', 'Transferencia bancaria', [from], ownSide(user, accountId)),
  })
}

function getHome({world, user}: UserCall) {
  if (!user.walletState) return refused('Aún no tienes una cuenta Orvel Pay.', '404')
  // Gives personal and business accounts the same shape; only the personal one lists cards.
  // Dollars are rounded to cents: 10,000 pesos at a rate of 950 are 10.526, sent as 10.53.
  const account = (cuentaId: string, tipoCuenta: 'NATURAL' | 'COMERCIO', state: AccountState, pesos: number) => ({
    cuentaId,
    cuentaDescripcion: tipoCuenta === 'NATURAL' ? 'Cuenta Orvel Pay' : 'Cuenta Orvel Pay Negocio',
    cuentaEstado: state,
    cuentaEstadoOrvel: state,
    cuentaTipo: 'VISTA',
    tipoCuenta,
    cuentaSaldo: pesos,
    saldoMaximo: 5_000_000,
    cuentaSaldoDolares: Math.round((pesos / dollar) * 100) / 100,
    movimientos: [],
    tarjetas: tipoCuenta === 'NATURAL' ? getCards(user, cuentaId) : [],
    contenidoDinamicoCards: cardTexts(user),
    banners: discountBanners,
    urlDescuento: discountsPage,
    urlConversor: converterPage,
  })
  const own = account(user.accountNumber, 'NATURAL', user.accountState, world.ledger.balance(walletAccount(user)))
  const business = user.businessAccounts.map(({cuentaId, state}) =>
    account(cuentaId, 'COMERCIO', state, world.ledger.balance(walletAccount(user, cuentaId))),
  )
  // Terms are due when the accepted version is below the current one, for example 0 below 3. The
  // constants used here are declared further down, which works because getHome runs only after the
  // module has loaded.
  return result({
    usuario: {
      fechaCreacion: Math.floor(user.walletSince / 1000),
      actualizacionDatosNormativo: user.contactData,
      mostrarCpfj: user.hasBusiness,
      actualizacionTerminosCondiciones: {
        requiereActualizar: user.acceptedWalletTerms < walletTerms.version,
        modalBloqueante: user.mustAcceptWalletTerms,
      },
      contadorFormularios: dueDeclarations(user).length,
    },
    cuentas: [own, ...business],
    configuracion,
    promocion: link(`/resources/campaigns/wide/wallet.svg?${promotion.toString()}`),
  })
}

/**
 * URLSearchParams encodes the texts for the address: 'Paga con Orvel Pay' becomes
 * 'Paga+con+Orvel+Pay'.
 */
const promotion = new URLSearchParams({title: 'Paga con Orvel Pay', text: 'Y suma puntos Brio en cada compra'})

const accountTypes = [
  {id: 1, name: 'Cuenta Corriente'},
  {id: 2, name: 'Cuenta Vista'},
  {id: 3, name: 'Cuenta de Ahorro'},
]

const bank = (id: string, name: string) => ({
  id,
  name,
  accountTypes,
  urlImagenBanco: link('/resources/empresas/landmark.svg'),
})

export const banks = [
  bank('001', 'Banco de la Costa'),
  bank('012', 'Banco Andino'),
  bank('014', 'Banco del Norte'),
  bank('016', 'Banco Austral'),
  bank('028', 'Banco Cordillera'),
]

/**
 * firstMax stays 0 where no cap on first transfers is set. In the limits below only tefTercero has
 * one, of 200,000 pesos, which sendToBank applies to new accounts.
 */
const limit = (minimo: number, maximo: number, firstMax = 0) => ({minimo, maximo, firstMax})

/**
 * The app receives these in configuracion, and sendToBank checks the two tef limits again. Both
 * bounds are allowed amounts themselves.
 */
export const limits = {
  tefCuentaPropia: limit(1, 5_000_000),
  tefTercero: limit(1, 5_000_000, 200_000),
  transferenciasinternas: limit(1, 500_000),
  recargas: limit(3000, 300_000),
  recargasCredito: limit(3000, 30_000),
  abonoEfectivo: limit(1000, 100_000),
  retiroEfectivo: limit(1000, 30_000),
}

/**
 * One combination that a history filter covers. The state defaults to OK, so a filter that should
 * include failed movements has to list NOK as well.
 */
const kind = (transaccionTipo: string, transaccionSubTipo: string, cierreEstado = 'OK') => ({
  transaccionTipo,
  transaccionSubTipo,
  cierreEstado,
})

/**
 * Holds nothing about a single user, since getHome puts this same object into each answer.
 */
const configuracion = {
  transaccionTipo: [
    {transaccionTipo: 'ABONOS', transaccionSubTipo: 'TRANSFERENCIA', descripcion: 'Abono por transferencia'},
    {transaccionTipo: 'RETIROS', transaccionSubTipo: 'PAGO', descripcion: 'Pago'},
  ],
  filtrosHistorialTransacciones: [
    {
      idFiltro: 1,
      descripcionFiltro: 'Abonos',
      detalle: [
        ...['TRANSFERENCIA', 'TARJETA', 'REGULARIZACION', 'AUTORIZACION'].map(subtype => kind('ABONOS', subtype)),
        kind('ABONOS', 'AUTORIZACION', 'NOK'),
        // A withdrawal from the store's account is a deposit for the user.
        kind('TRANSFERENCIASINTERNAS', 'RETIRO_COMERCIO'),
      ],
    },
    {
      idFiltro: 2,
      descripcionFiltro: 'Pagos',
      detalle: [
        kind('RETIROS', 'PAGO'),
        ...['OK', '', 'NOK'].map(state => kind('RETIROS', 'AUTORIZACION', state)),
        ...['PAGO', 'COBRO', 'COBROQR'].map(subtype => kind('TRANSFERENCIASINTERNAS', subtype)),
      ],
    },
    {
      idFiltro: 3,
      descripcionFiltro: 'Retiros',
      detalle: [
        ...['RETIRO_TRANSFERENCIA', 'RETIRO_CUENTA'].map(subtype => kind('RETIROS', subtype)),
        kind('TRANSFERENCIASINTERNAS', 'ABONO_COMERCIO'),
      ],
    },
  ],
  listaBancos: banks,
  terminosCondiciones: walletTerms,
  terminosCondicionesTarjetaDigital: cardTerms,
  terminosCondicionesTarjetaFisica: cardTerms,
  politicaPrivacidad: privacy,
  limites: limits,
  tipoCambio: dollar,
}

/**
 * Looks among the personal and the business accounts. A business account that is still being
 * opened isn't in the list yet, so it gives undefined like an unknown number.
 */
const accountOf = (user: User, cuentaId: string) =>
  cuentaId === user.accountNumber
    ? {state: user.accountState}
    : user.businessAccounts.find(own => own.cuentaId === cuentaId)

/**
 * Answers 404 until the timer in openBusinessAccount has added the account, so asking again tells
 * when it is ready.
 */
function getAccount({user, read}: UserCall) {
  const {cuentaId} = read({cuentaId: text})
  const found = accountOf(user, cuentaId)
  return found ? result({cuentaId, cuentaEstado: found.state}) : refused('Esta cuenta aún no existe.', '404')
}

/** Opens a business account, which can be used a few seconds later. */
function openBusinessAccount({world, user, read}: UserCall) {
  const {dataComercio: business} = read({
    numeroCuenta: whole,
    versionTerminosCondiciones: whole,
    versionPoliticaPrivacidad: whole,
    dataComercio: record({rut_comercio: text, razon_social: text, nombre_fantasia: text, giro: text, direccion: text}),
  })
  // A user gets one business account at most. A request after it has opened is refused, while a
  // repeat during the seconds before that receives the number already reserved.
  if (user.businessAccounts.length) return refused('Ya tienes una cuenta Orvel Pay Negocio.', '400')
  if (!isValidRut(plainRut(business.rut_comercio))) return refused('El RUT de tu negocio no es válido.', '400')
  // The app repeats the request when its response was lost.
  if (user.comingAccountNumber) return result({cuentaId: user.comingAccountNumber})
  const cuentaId = newAccountNumber(world, `8${String(user.phone).slice(2)}`)
  // Noted before the timer starts, so that a repeat within the next four seconds finds this number
  // and doesn't reserve another.
  user.comingAccountNumber = cuentaId
  world.clock.after(4, () => {
    // The trade name may be empty; the legal name then takes its place.
    const name = business.nombre_fantasia || business.razon_social
    user.businessAccounts.push({cuentaId, name, state: 'ACTIVA'})
    // Cleared in the same step that adds the account, so the number is never both coming and open.
    user.comingAccountNumber = undefined
  })
  return result({cuentaId}, goodCode)
}

/** Users can only unblock an account, and only from a block of their own. */
function changeState({user, read}: UserCall) {
  const {cuentaId, cuentaEstado} = read({cuentaId: text, cuentaEstado: text, transaccionOrigen: text})
  // Business accounts can't be changed here, as only the personal number is accepted.
  if (cuentaId !== user.accountNumber) return refused('No encontramos esta cuenta.', '404')
  // An account that is already active passes too, so a repeated request succeeds. BLOQUEADA_DURO
  // and the closed states are refused, and so is a wish for any state but ACTIVA.
  const isAllowed = cuentaEstado === 'ACTIVA' && ['ACTIVA', 'BLOQUEADA'].includes(user.accountState)
  if (!isAllowed) return refused('No pudimos reactivar tu cuenta. Llámanos para ayudarte.', '500')
  user.accountState = 'ACTIVA'
  return result({cuentaId, cuentaEstado})
}

function changeContactData({user, read}: UserCall) {
  // The kind of change has to be sent but is left out of data, because data is stored as a whole
  // below.
  const {modificacion_tipo: _, ...data} = read({
    direccion: text,
    numeroDireccion: text,
    numeroDpto: or(text, ''),
    profesion: text,
    profesionOtroFlag: or(flag, true),
    modificacion_tipo: text,
  })
  if (!data.direccion || !data.profesion || !data.numeroDireccion) return refused('Completa tus datos.', '400')
  // Replaces the old data entirely, so an apartment number that is left out becomes empty instead
  // of keeping its old value.
  user.contactData = {...data, requiereActualizar: false}
  return result({})
}

function acceptTerms({user, read}: UserCall) {
  const {cuentaId, versionAceptadaTerminosCondiciones: version} = read({
    cuentaId: text,
    versionAceptadaTerminosCondiciones: whole,
  })
  // Only the current version can be accepted: with version 3 in force, accepting 2 is refused. The
  // id may be that of the personal or of a business account, as the acceptance holds for the user.
  if (!accountOf(user, cuentaId) || version !== walletTerms.version)
    return refused('Estos términos ya no rigen.', '400')
  user.acceptedWalletTerms = version
  // Has to change along with the version, or getHome would go on reporting the terms as blocking.
  user.mustAcceptWalletTerms = false
  return result({})
}
