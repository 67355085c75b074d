import {observable} from 'mobx'
import {byCode, PaymentType} from '@/values/enumerations'
import {optional, orUnreadable, record, text, type Reader} from '@/values/records'
import {perUser} from '../perUser'
import {walletMeaning, type WalletState} from './walletStates'

/** A payment method that the user has enrolled. */
export type PaymentMethod = {
  code: string
  kind: PaymentType
  name: string
  lastDigits: string
  /** When it last became the favourite, as text that sorts by time; empty if never. */
  favouriteSince: string
  /** For the wallet, the state of its account. */
  description: string | undefined
}

const wireMethod = record({
  CodigoFormaPago: text,
  TipoFormaPago: text,
  descripcion_3: optional(text),
  descripcion_2: orUnreadable(text, ''),
  favorita: orUnreadable(text, ''),
  descripcion_1: optional(text),
})

export const readPaymentMethod: Reader<PaymentMethod> = (value, at) => {
  const wire = wireMethod(value, at)
  const kind = byCode(PaymentType, wire.TipoFormaPago, 'unknown')
  return {
    code: wire.CodigoFormaPago,
    kind,
    // Cards need their name, because debit cards are recognised by it.
    name: kind === 'wallet' ? (wire.descripcion_3 ?? 'Orvel Pay') : text(wire.descripcion_3, at),
    lastDigits: wire.descripcion_2,
    favouriteSince: wire.favorita,
    description: wire.descripcion_1,
  }
}

/** Returns the fields of an order that name its payment method. */
export const wireMethodOf = ({code, kind}: Pick<PaymentMethod, 'code' | 'kind'>) => ({
  idFormaPago: code,
  tipoFormaPago: PaymentType[kind],
})

export const walletMethod = (methods: readonly PaymentMethod[]) => methods.find(({kind}) => kind === 'wallet')

/** Listed among the payment methods where the user can pay the attendant directly. */
export const attendantMethod: PaymentMethod = {
  code: '0',
  kind: 'unknown',
  name: 'Pago al atendedor',
  lastDigits: '',
  description: undefined,
  favouriteSince: '1970-01-01 00:00:00',
}

export const isForAttendant = ({code, kind}: PaymentMethod) => kind === 'unknown' && code === attendantMethod.code

type Kind = {
  picture: string
  /** Whether its last digits are shown, to tell it from others. The wallet's account has none. */
  isCard: boolean
}

export const kinds: Record<PaymentType, Kind> = {
  wallet: {picture: 'orvel-pay-icon-card.svg', isCard: false},
  oneclick: {picture: 'credit-debit-icon.svg', isCard: true},
  /** An account at the state-owned bank. */
  bes: {picture: 'bes-icon.svg', isCard: true},
  unknown: {picture: 'credit-debit-icon.svg', isCard: true},
}

export const isCard = ({kind}: Pick<PaymentMethod, 'kind'>) => kinds[kind].isCard

const takes = {
  bills: ['wallet', 'oneclick'],
  charging: ['oneclick'],
  courier: ['wallet', 'oneclick'],
  fuel: ['wallet', 'oneclick', 'bes'],
  moneyAbroad: ['wallet'],
  parking: ['wallet', 'oneclick'],
  store: ['wallet', 'oneclick', 'bes'],
  transitCard: ['wallet', 'oneclick'],
  walletTopUp: ['oneclick'],
  /** Tills that still show codes of the earlier payment app. */
  zumbra: ['oneclick', 'bes'],
} satisfies Record<string, PaymentType[]>

/** A service that is paid, or the kinds of payment method that a partner accepts. */
export type Payee = keyof typeof takes | readonly PaymentType[]

/** Returns whether the payee accepts this kind of payment method. */
export const accepts = (payee: Payee, kind: PaymentType) =>
  (typeof payee === 'string' ? (takes[payee] as PaymentType[]) : payee).includes(kind)

/** State of the user's wallet account, as last received. */
export const walletAccount = perUser(() => observable<{state: WalletState}>({state: 'ACTIVA'}))

export const canWalletPay = () => !!walletMeaning(walletAccount().state).canPay

/** Returns whether the method can pay this payee now. The attendant can be paid wherever that is offered. */
export const canPay = (payee: Payee, method: PaymentMethod | undefined): method is PaymentMethod =>
  !!method && (isForAttendant(method) || (accepts(payee, method.kind) && (method.kind !== 'wallet' || canWalletPay())))
