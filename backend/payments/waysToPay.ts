import {text} from '@/values/records'
import {accepted} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Answer, Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import {chargeSubscribedWallet, chargeWallet, subscribeToWallet, takenId, transferOf, walletAccount} from '../wallet'

/** An enrolled payment method, with the keys that the app reads. */
export interface PaymentForm {
  CodigoFormaPago: string
  TipoFormaPago: 'BILLETERA' | 'ONECLICK' | 'BANES'
  descripcion_3: string
  descripcion_2: string
  descripcion_1: string
  /** When it last became the favourite. */
  favorita: string
}

declare module '../server/users' {
  interface User {
    /** Cards and bank accounts. The wallet is added by `paymentFormsOf`. */
    paymentForms: PaymentForm[]
    /** When the wallet last became the favourite. */
    walletFavouredAt: string
  }
}

export const never = '1970-01-01 00:00:00'
const walletFormId = '1'

/** Returns the user's payment methods, including an open wallet. */
export function paymentFormsOf(user: User): PaymentForm[] {
  const wallet: PaymentForm = {
    CodigoFormaPago: walletFormId,
    TipoFormaPago: 'BILLETERA',
    descripcion_3: 'Orvel Pay',
    descripcion_2: String(user.phone).slice(-4),
    // The wallet can pay only in the state "ACTIVA".
    descripcion_1: user.accountState,
    favorita: user.walletFavouredAt,
  }
  return user.walletState === 1 ? [wallet, ...user.paymentForms] : user.paymentForms
}

/** Returns the ledger accounts of the user's payment methods. */
export const accountsOf = (user: User) => [
  walletAccount(user),
  ...user.paymentForms.map(({CodigoFormaPago}) => bankAccount(CodigoFormaPago)),
]

const bankAccount = (formId: string) => `bank:${formId}`

/** Returns `undefined` for a method of another user. */
export const paymentFormOf = (user: User, id: string) =>
  paymentFormsOf(user).find(({CodigoFormaPago}) => CodigoFormaPago === id)

/** Banks refuse every payment with a card that ends with these digits. */
const emptyCard = '0000'

const everything: PaymentForm['TipoFormaPago'][] = ['BILLETERA', 'ONECLICK', 'BANES']
const walletAndCards: PaymentForm['TipoFormaPago'][] = ['BILLETERA', 'ONECLICK']
const cards: PaymentForm['TipoFormaPago'][] = ['ONECLICK']

/** Payment methods that each service accepts, and its refusal of others. */
const services = {
  bills: {takes: walletAndCards, refusal: 'No es posible pagar cuentas con este método de pago.'},
  charging: {takes: cards, refusal: 'Este método de pago no sirve para cargar tu auto.'},
  courier: {takes: walletAndCards, refusal: 'No es posible pagar envíos con este método de pago.'},
  fuel: {takes: everything, refusal: ''},
  parking: {takes: walletAndCards, refusal: 'No es posible pagar estacionamientos con este método de pago.'},
  /** Partners' tills check the method themselves. */
  partner: {takes: everything, refusal: ''},
  store: {takes: everything, refusal: ''},
  transitCard: {takes: walletAndCards, refusal: 'No es posible cargar tu zez! con este método de pago.'},
  zumbra: {takes: ['ONECLICK', 'BANES'], refusal: 'Esta caja no recibe pagos con Orvel Pay.'},
} satisfies Record<string, {takes: PaymentForm['TipoFormaPago'][]; refusal: string}>

type Service = keyof typeof services

/** Returns why a service does not accept a payment method, or `undefined` if it does. */
export function refusalOf(service: Service, user: User, formId: string): string | undefined {
  const form = paymentFormOf(user, formId)
  if (!form) return 'Este método de pago ya no está disponible.'
  const {takes, refusal}: {takes: string[]; refusal: string} = services[service]
  return takes.includes(form.TipoFormaPago) ? undefined : refusal
}

interface Payment {
  service: Service
  /** Each service takes the money of an id once. Ids that a phone has created go through `idFromPhone`. */
  id: string
  kind: string
  pesos: number
  /** Part of `pesos` that is a tip or a CO2 compensation. */
  extras?: number
  seller: string
  /** The seller's name in the wallet's movements. */
  sellerName: string
}

/**
 * Takes the money of a sale from a payment method. The wallet needs the authorisation that the app sends as
 * `data_billetera`. Returns the reason when nothing was taken.
 */
export function takePayment(
  call: UserCall,
  formId: string,
  payment: Payment,
  authorisation?: unknown,
): string | undefined {
  const refusal = refusalOf(payment.service, call.user, formId)
  if (refusal !== undefined) return refusal
  const isWallet = paymentFormOf(call.user, formId)?.TipoFormaPago === 'BILLETERA'
  const sale = withinService(payment)
  return isWallet ? chargeWallet(call, authorisation, sale) : chargeCard(call, formId, sale)
}

/** Makes ids unique across services. */
const withinService = (payment: Payment): Payment => ({...payment, id: `${payment.service}:${payment.id}`})

function chargeCard({world, user}: Pick<UserCall, 'world' | 'user'>, formId: string, payment: Payment) {
  const form = paymentFormOf(user, formId)
  if (form?.descripcion_2 === emptyCard) return 'Tu banco rechazó el pago. Intenta con otro medio de pago.'
  const {id, kind, pesos, seller} = payment
  if (!Number.isSafeInteger(pesos) || pesos <= 0) return 'No pudimos procesar este monto.'
  const transaction = {id, kind, movements: transferOf(bankAccount(formId), seller, pesos)}
  if (world.ledger.stateOf(transaction) === 'taken') return takenId
  world.ledger.post(transaction)
  return undefined
}

/** Registers a payment method for later automatic charges. Returns the reason for a refusal. */
export function registerPaymentForm(
  call: UserCall,
  service: Service,
  formId: string,
  authorisation?: unknown,
  pesos?: number,
): string | undefined {
  const refusal = refusalOf(service, call.user, formId)
  if (refusal !== undefined) return refusal
  const isWallet = paymentFormOf(call.user, formId)?.TipoFormaPago === 'BILLETERA'
  return isWallet ? subscribeToWallet(call, authorisation, pesos) : undefined
}

/** Takes the money of a sale from a method that `registerPaymentForm` has accepted. */
export function takeRegisteredPayment(
  call: Pick<UserCall, 'world' | 'user'>,
  formId: string,
  payment: Payment,
): string | undefined {
  const refusal = refusalOf(payment.service, call.user, formId)
  if (refusal !== undefined) return refusal
  const isWallet = paymentFormOf(call.user, formId)?.TipoFormaPago === 'BILLETERA'
  const sale = withinService(payment)
  return isWallet ? chargeSubscribedWallet(call, sale) : chargeCard(call, formId, sale)
}

export const waysToPay: Feature = {
  user: {
    'GET people telefono/personas/formadepago': ({user}) => accepted({formasDePago: paymentFormsOf(user)}),
    'POST people telefono/personas/formadepagofavorita': favour,
    'POST people telefono/personas/formadepagoeliminar': remove,
  },
  newUser: () => ({paymentForms: [], walletFavouredAt: never}),
  userRecord: ({user}) => ({formasDePago: paymentFormsOf(user)}),
  seed({people}) {
    const card = (id: string, name: string, digits: string, favorita = never): PaymentForm => ({
      CodigoFormaPago: id,
      TipoFormaPago: 'ONECLICK',
      descripcion_3: name,
      descripcion_2: digits,
      descripcion_1: 'Crédito',
      favorita,
    })
    const usual = '2026-01-15 10:30:00'
    people.ana.paymentForms = [
      card('tarjeta-ana-1', 'Visa', '6623', usual),
      card('tarjeta-ana-2', 'Mastercard', '0812'),
    ]
    people.bruno.paymentForms = [
      card('tarjeta-bruno-1', 'Visa', '4417', usual),
      card('tarjeta-bruno-2', 'Mastercard', emptyCard),
      {...card('tarjeta-bruno-3', 'RedCompra', '5120'), descripcion_1: 'Débito'},
    ]
    people.carla.paymentForms = [card('tarjeta-carla-1', 'Mastercard', '9034', usual)]
  },
}

const unknown = (): Answer => ({...accepted({}), statusCode: '404', userMessage: 'No encontramos este método de pago.'})

function favour({user, read, now}: UserCall) {
  const {idFormaPago} = read({idFormaPago: text, tipoFormaPago: text})
  const form = paymentFormOf(user, idFormaPago)
  if (!form) return unknown()
  if (form.TipoFormaPago === 'BILLETERA') user.walletFavouredAt = dateTime(now())
  else form.favorita = dateTime(now())
  return accepted({})
}

function remove({user, read}: UserCall) {
  const {idFormaPago} = read({idFormaPago: text})
  const index = user.paymentForms.findIndex(({CodigoFormaPago}) => CodigoFormaPago === idFormaPago)
  if (index < 0) return unknown()
  user.paymentForms.splice(index, 1)
  return accepted({})
}
