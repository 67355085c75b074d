/*
 * Turns parking stays into payments or lists them as debts, in the format of the app's channel.
 * Every payment made here goes through `charge`, which takes the money, records the payment and
 * mails a receipt; `payDebt` calls it for a stay that is settled later and then drops the debt.
 * Entry times aren't stored but worked back from the price at `pesosPerMinute`, so a change of
 * that rate would also shift the times shown for old stays.
 */
import {text} from '@/values/records'
import {withThousandsDots} from '@/values/thousands'
import {paymentFormOf, takeRegisteredPayment} from '../payments'
import {result} from '../server/answers'
import type {UserCall} from '../server/feature'
import type {User} from '../server/users'
import {answer} from './answer'
import {mallCodes} from './malls'

export interface Payment {
  mall: string
  plate: string
  amount: number
  discount?: number
  at: number
  /** Exit time, if the stay was paid later. */
  leftAt?: number
  /** The card on the receipt. */
  card: {name: string; digits: string}
}

/** A stay that could not be charged automatically. */
export interface Debt {
  id: string
  mall: string
  plate: string
  amount: number
  /** Exit time. */
  at: number
}

/**
 * Used to turn an amount back into minutes, so amounts in debts and payments have to be based on
 * it.
 */
export const pesosPerMinute = 30
export const minute = 60 * 1000

/** Returns date and time in the form of this channel. */
const moment = (at: number) => new Date(at).toISOString()
/**
 * Cuts off fractions of a minute: 95 gives `1:35`, and 106.7 gives `1:46`.
 */
export const hours = (minutes: number) =>
  `${Math.floor(minutes / 60)}:${String(Math.floor(minutes % 60)).padStart(2, '0')}`

/**
 * The discount is added back before the time is derived, since it lowers the price but not the
 * stay: 1500 paid plus 600 off is 2100, so 70 minutes or `1:10`. Without `leftAt`, the time of
 * payment counts as the exit.
 */
export const toTransaction = ({mall, plate, amount, discount = 0, at, leftAt = at, card}: Payment) => {
  const minutes = (amount + discount) / pesosPerMinute
  return {
    descuentos: discount ? [{type: 'Descuento Orvel', amount: discount, currency: 'CLP'}] : [],
    fechaEntrada: moment(leftAt - minutes * minute),
    fechaSalida: moment(leftAt),
    fechaTrx: moment(at),
    tiempo_estacionado: hours(minutes),
    patente: plate,
    parking: mallCodes[mall] ?? mall,
    nombre_mall: mall,
    codigo_mall: mallCodes[mall] ?? mall,
    subtotal: amount + discount,
    amount,
    idFormaPago: '',
    tipo_forma_pago: 'ONECLICK',
    tipo_tarjeta: card.name,
    ultimos4Digitos: card.digits,
  }
}

/**
 * A user without a parking record is treated like one who owes nothing. `tipo` carries the debt's
 * id, which `payDebt` needs to find it again.
 */
export function getDebts({user}: UserCall) {
  const debts = user.parking?.debts ?? []
  if (!debts.length) return result({codigo_respuesta: 1})
  return result({
    codigo_respuesta: 2,
    deudas: debts.map(({id, mall, amount, at}) => ({
      fecha: moment(at - (amount / pesosPerMinute) * minute),
      fechaSalida: moment(at),
      nombreMall: mall,
      monto: amount,
      tipo: id,
    })),
    monto_total: debts.reduce((sum, {amount}) => sum + amount, 0),
  })
}

/** Codes of the response: 1 paid, 3 try again, 5 use another payment method. */
export function payDebt(call: UserCall) {
  const {user} = call
  const {tipo} = call.read({tipo: text})
  const {parking} = user
  // Searches this user's debts alone, so an id that was already paid or belongs to somebody else
  // gets code 3.
  const debt = parking?.debts.find(({id}) => id === tipo)
  if (!parking || !debt) return answer(3, 'No encontramos este cobro', 'Puede que ya esté pagado. Actualiza la página.')
  const complaint = charge(call, parking, debt)
  if (complaint) return answer(5, 'No pudimos procesar tu pago', complaint)
  // Runs after the charge has succeeded, so that a refused payment leaves the debt in the list.
  parking.debts = parking.debts.filter(one => one !== debt)
  return answer(1, 'Pago aprobado')
}

/** Takes the money for a stay. Returns the reason for a refusal. */
export function charge(
  call: Pick<UserCall, 'world' | 'user'>,
  {paymentFormId, payments}: NonNullable<User['parking']>,
  stay: Debt,
) {
  const {id, mall, plate, amount, at: leftAt} = stay
  const {clock, outbox} = call.world
  // Has to come first: a refusal returns before a payment is recorded or a receipt is sent.
  const complaint = takeRegisteredPayment(call, paymentFormId, {
    service: 'parking',
    id,
    kind: 'Estacionamiento',
    pesos: amount,
    seller: 'estacionamiento',
    sellerName: mall,
  })
  if (complaint) return complaint
  const form = paymentFormOf(call.user, paymentFormId)
  // Copies name and digits into the payment, so that the receipt still shows them when the form is
  // gone.
  const card = {name: form?.descripcion_3 ?? '', digits: form?.descripcion_2 ?? ''}
  // Changes the user's own array in place and keeps the newest payment first.
  payments.unshift({mall, plate, amount, at: clock.now(), leftAt, card})
  const text = `Comprobante ${id}: pagaste $${withThousandsDots(amount)} por estacionar ${plate} en ${mall}.`
  outbox.send({via: 'mail', to: call.user.mail, text})
  return undefined
}
