import {observable} from 'mobx'
import {byCode, PaymentType} from '@/values/enumerations'
import {optional, orUnreadable, record, text, type Reader} from '@/values/records'
import {perUser} from '../perUser'
import {walletMeaning, type WalletState} from './walletStates'

/** A way to pay that the person has enrolled. */
export type PaymentMethod = {
  code: string
  kind: PaymentType
  name: string
  lastDigits: string
  /** When it was last made the favourite, in a form that sorts by time. Empty for never. */
  favouriteSince: string
  /** Of the wallet: the state of its account. */
  description: string | undefined
}

const wireMethod = record({
  CodigoFormaPago: text,
  TipoFormaPago: text,
  // Debit cards are told by their name.
  descripcion_3: text,
  descripcion_2: orUnreadable(text, ''),
  favorita: orUnreadable(text, ''),
  descripcion_1: optional(text),
})

export const readPaymentMethod: Reader<PaymentMethod> = (value, at) => {
  const wire = wireMethod(value, at)
  return {
    code: wire.CodigoFormaPago,
    kind: byCode(PaymentType, wire.TipoFormaPago, 'unknown'),
    name: wire.descripcion_3,
    lastDigits: wire.descripcion_2,
    favouriteSince: wire.favorita,
    description: wire.descripcion_1,
  }
}

/** Says in an order with what it is paid. */
export const wireMethodOf = ({code, kind}: Pick<PaymentMethod, 'code' | 'kind'>) => ({
  idFormaPago: code,
  tipoFormaPago: PaymentType[kind],
})

export const walletMethod = (methods: readonly PaymentMethod[]) => methods.find(({kind}) => kind === 'wallet')

/** Stands among the ways to pay for handing the money to whoever attends. */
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
  /** Its number ends in digits that tell it apart; all but the wallet's account. */
  isCard: boolean
}

export const kinds: Record<PaymentType, Kind> = {
  wallet: {picture: 'orvel-pay-icon-card.svg', isCard: false},
  oneclick: {picture: 'credit-debit-icon.svg', isCard: true},
  /** An account at the state's bank. */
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
  /** The tills of the earlier app. */
  zumbra: ['oneclick', 'bes'],
} satisfies Record<string, PaymentType[]>

/** Who gets the money: a service, or a partner, who says what they take. */
export type Payee = keyof typeof takes | readonly PaymentType[]

/** Whether this kind of money is taken there. What nobody has thought of is not. */
export const isTaken = (payee: Payee, kind: PaymentType) =>
  (typeof payee === 'string' ? (takes[payee] as PaymentType[]) : payee).includes(kind)

/** The wallet's own. */
export const walletAccount = perUser(() => observable<{state: WalletState}>({state: 'ACTIVA'}))

export const canWalletPay = () => !!walletMeaning(walletAccount().state).canPay

/** Whether the person can pay this with that now. Who attends takes the money wherever that is offered. */
export const canPay = (payee: Payee, method: PaymentMethod | undefined): method is PaymentMethod =>
  !!method && (isForAttendant(method) || (isTaken(payee, method.kind) && (method.kind !== 'wallet' || canWalletPay())))
