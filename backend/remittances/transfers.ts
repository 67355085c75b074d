/*
 * Takes payments for money transfers abroad and reports how they progress. startPayment checks and
 * charges an order at once but only stores the outcome in the user's payments, where getPayment
 * fetches it by transaction id. A successful payment also puts a transfer at the front of the
 * user's list. The progress of a transfer is not stored: listTransfers works it out from the
 * transfer's age and the recipient's account number. Accounts that the bank turns away also get a
 * timer, which pays the money back when the list begins to show the transfer as returned.
 */
import {withThousandsDots} from '@/values/thousands'
import {anything, flag, or, record, text, whole} from '@/values/records'
import {refused, result} from '../server/answers'
import {epochSeconds} from '../server/dates'
import type {Call, UserCall} from '../server/feature'
import {idFromPhone} from '../server/ledger'
import {picture} from '../server/links'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {chargeWallet, movementTexts, moveMoney, ownSide, takenId, walletAccount} from '../wallet'
import {findDestination} from './destinations'
import {quoteLifeMs, type Quote} from './quotes'
import {noRecipient, valueOf, type Recipient} from './recipients'

export interface Transfer {
  id: string
  /** The code with which the recipient collects cash. */
  code: string
  quote: Omit<Quote, 'isUsed' | 'id'>
  /** The recipient's data at the time of the payment. */
  recipient: Recipient
  /**
   * The time of the payment in milliseconds, not that of the quote. Progress and the monthly limit
   * are counted from it.
   */
  at: number
}

/**
 * takePayment gives 001 for paid, 002 for rejected and 003 for too little balance. 004 means
 * undecided; getPayment answers with it, and it is not stored as a result.
 */
export type PaymentResult = {code: '001' | '002' | '003' | '004'; user_message: string; user_message_sub: string}

/** The result of an order, and how many queries still return that it is undecided. */
export type RemittancePayment = {order: string; result: PaymentResult; undecided: number}

declare module '../server/world' {
  interface World {
    /** The result of the next payment, and how many queries return that it is undecided before. */
    nextRemittance: {undecided: number; isRefused: boolean}
  }
}

/** Sets the result of the next payment, for example with `{"undecided": 2, "refused": true}`. */
export function chooseOutcome({world, read}: Call) {
  const {undecided, refused: isRefused} = read({undecided: or(whole, 0), refused: or(flag, false)})
  world.nextRemittance = {undecided, isRefused}
  return {}
}

const seller = 'remesas'
const monthlyLimit = 3_000_000
const month = 30 * 24 * 3600_000

/** Seconds from the payment until the money leaves the country, and until it arrives. */
const leavesAfter = 30
const arrivesAfter = 240

/** Pays a quote. The app queries the result by the transaction's id. */
export function startPayment(call: UserCall) {
  const order = call.read({
    transaccion_id: text,
    simulacion_id: text,
    monto: whole,
    datos_destinatario: record({destinatario_id: text}),
    data_billetera: anything,
  })
  const {payments} = call.user.remittances
  const {transaccion_id: id, simulacion_id, monto, datos_destinatario} = order
  // What makes two orders the same. The wallet data is not part of it, so a repeat that differs
  // only there still counts as the same order.
  const wanted = [simulacion_id, monto, datos_destinatario.destinatario_id].join(' ')
  const known = payments.get(id)
  // A repeated id does not charge twice. This also holds for a rejected order: its first result
  // stays, so another attempt needs a new transaction id.
  if (known) return known.order === wanted ? result({}) : refused(takenId, '400')
  const {undecided} = call.world.nextRemittance
  payments.set(id, {order: wanted, result: takePayment(call, order), undecided})
  // Has to follow takePayment, which reads isRefused. The chosen outcome is used up even when the
  // payment fails at an earlier check, such as an expired quote.
  call.world.nextRemittance = {undecided: 0, isRefused: false}
  return result({})
}

type Order = {
  transaccion_id: string
  simulacion_id: string
  monto: number
  datos_destinatario: {destinatario_id: string}
  data_billetera: unknown
}

/**
 * Nothing is changed until chargeWallet has succeeded. A rejection therefore leaves the quote
 * unused, and it can be paid under a new transaction id while it lasts.
 */
function takePayment(call: UserCall, order: Order): PaymentResult {
  const {world, user, now} = call
  const {quotes, recipients, transfers} = user.remittances
  const quote = quotes.find(({id}) => id === order.simulacion_id)
  // A quote still counts at an age of exactly quoteLifeMs. The amount is compared because
  // quote.pesos, not the order's amount, is what gets charged.
  if (!quote || quote.isUsed || quote.pesos !== order.monto || now() - quote.at > quoteLifeMs) {
    return rejected('Tu cotización venció', 'Simula tu envío otra vez para ver el tipo de cambio de este momento.')
  }
  const recipient = recipients.find(({destinatario_id}) => destinatario_id === order.datos_destinatario.destinatario_id)
  const {pais_destino_modalidad_destino_moneda_destino: destination} = quote.destination
  if (recipient?.estado !== 'ACTIVO') {
    return rejected('No pudimos hacer tu envío', `${noRecipient} No te cobramos.`)
  }
  if (recipient.pais_destino_modalidad_destino_moneda_destino !== destination) {
    return rejected('No pudimos hacer tu envío', 'Revisa los datos de tu destinatario e inténtalo de nuevo.')
  }
  // A moving window of 30 days, not a calendar month. After 2,950,000 pesos, another 50,000 reach
  // the limit exactly and pass, while 50,001 are rejected.
  const lately = transfers.filter(({at}) => now() - at < month).reduce((sum, {quote: {pesos}}) => sum + pesos, 0)
  if (lately + quote.pesos > monthlyLimit) {
    const limit = withThousandsDots(monthlyLimit)
    return rejected('Alcanzaste el límite del mes', `Puedes enviar hasta $${limit} cada 30 días.`)
  }
  // Has to come before the charge, because the message says that no money was taken.
  if (world.nextRemittance.isRefused) {
    return rejected('No pudimos hacer tu envío', 'Remitee no aceptó la transferencia. No te cobramos.')
  }
  // Checked before chargeWallet so that a low balance gets its own code, whereas a refusal by the
  // wallet becomes 002 with the wallet's text.
  if (world.ledger.balance(walletAccount(user)) < quote.pesos) {
    return {code: '003', user_message: 'Tu saldo es insuficiente', user_message_sub: ''}
  }
  const id = order.transaccion_id
  const refusal = chargeWallet(call, order.data_billetera, {
    id: `remittances:${idFromPhone(user, id)}`,
    kind: 'Transferencia al extranjero',
    pesos: quote.pesos,
    seller,
    sellerName: 'Remitee',
  })
  if (refusal) return rejected('No pudimos hacer tu pago', refusal)

  quote.isUsed = true
  // The copy keeps the recipient as paid, even if the user edits the data later. Counting the list
  // gives distinct codes as long as no transfer is removed from it.
  const transfer = {id, code: codeOf(transfers.length + 1), quote, recipient: structuredClone(recipient), at: now()}
  transfers.unshift(transfer)
  // Uses the same test and the same delay as describe, so the money comes back when the list turns
  // to returned. Changing one of them alone would make the two disagree.
  if (isTurnedAway(transfer)) world.clock.after(arrivesAfter, () => refund(world, user, transfer))
  return {
    code: '001',
    user_message: '¡Tu dinero va en camino!',
    user_message_sub: `Recibimos tu pago y ya estamos enviando el dinero a ${recipient.nombre_destinatario}.`,
  }
}

const rejected = (user_message: string, user_message_sub: string): PaymentResult => ({
  code: '002',
  user_message,
  user_message_sub,
})

/**
 * Neighbouring numbers give codes 37 apart: 1 gives RM740137 and 2 gives RM740174.
 */
export const codeOf = (number: number) => `RM${String(740_100 + number * 37)}`

const underWay: PaymentResult = {code: '004', user_message: 'Estamos procesando tu envío', user_message_sub: ''}

export function getPayment({user, read}: UserCall) {
  const payment = user.remittances.payments.get(read({transaccion_id: text}).transaccion_id)
  if (!payment) return refused('No encontramos esta transacción', '404')
  // Compares before it decreases: with undecided at 2, two queries get underWay and the third gets
  // the result. Later queries take the counter below zero, which still gives the result.
  return result(payment.undecided-- > 0 ? underWay : payment.result)
}

export const listTransfers = ({user, now}: UserCall) =>
  result({item: user.remittances.transfers.map(transfer => describe(transfer, now()))})

/** Returns whether the bank sends the money back. It does so for accounts that end in 999. */
const isTurnedAway = ({recipient}: Transfer) => accountOf(recipient).endsWith('999')

/**
 * Cash recipients may have no bank answers. isTurnedAway calls endsWith on this value, so it
 * relies on valueOf giving a text for a missing key.
 */
const accountOf = ({datos_formulario}: Recipient) => valueOf(datos_formulario.bancario, 'CdtrAcct.Id.Othr.Id')

function refund(world: World, user: User, {id, quote: {pesos}}: Transfer) {
  moveMoney(world, user, {
    id: `${id}:devolucion`,
    from: seller,
    pesos,
    tipo: 'ABONOS',
    subTipo: 'TRANSFERENCIA',
    texts: movementTexts('Devolución', 'Transferencia al extranjero', ['Remitee'], ownSide(user)),
  })
}

const states = {
  paid: {estado_remesa: 'EN PROCESO', estado_remesa_codigo: '1', mensaje_estado: 'Estamos procesando tu transferencia'},
  sent: {estado_remesa: 'EN CAMINO', estado_remesa_codigo: '1', mensaje_estado: 'Tu transferencia va en camino'},
  arrived: {estado_remesa: 'EXITOSA', estado_remesa_codigo: '2', mensaje_estado: 'Transferencia exitosa'},
  returned: {estado_remesa: 'ANULADA', estado_remesa_codigo: '3', mensaje_estado: 'Transferencia anulada'},
}

/** Returns a transfer's record for the list. */
function describe(transfer: Transfer, now: number) {
  const {id, code, recipient, quote, at} = transfer
  const {nombre_destinatario, apellido_destinatario, datos_formulario, destinatario_id} = recipient
  const {destination, pesos, fee, received, rate} = quote
  const {pais_destino_modalidad_destino_moneda_destino, label_pais, label_modalidad, moneda_destino} = destination
  const age = (now - at) / 1000
  // Each limit belongs to the later state: 29 seconds is paid, 30 is sent, and from 240 the
  // account decides between arrived and returned.
  const state =
    age < leavesAfter ? 'paid' : age < arrivesAfter ? 'sent' : isTurnedAway(transfer) ? 'returned' : 'arrived'
  const {mensaje_estado, ...status} = states[state]
  const monto_destino = withThousandsDots(received)
  const documentType = valueOf(datos_formulario.personales, 'Cdtr.Id.PrvtId.Othr.SchmeNm.Cd')
  return {
    pais_destino_modalidad_destino_moneda_destino,
    transaccion_id: id,
    destinatario_id,
    transaccion_codigo: code,
    ...status,
    monto: withThousandsDots(pesos),
    monto_destino,
    tipo_cambio: rate,
    fecha_transaccion: epochSeconds(at),
    user_message: mensaje_estado,
    nombre_destinatario,
    apellido_destinatario,
    modalidad_destino: label_modalidad,
    body_tracking: {estados: stepsOf(transfer, state)},
    body_voucher: {
      mensaje_estado,
      resumen_transferencia: {
        moneda_destino,
        canidad_a_convertir: withThousandsDots(pesos - fee),
        tipo_cambio: rate,
        monto_destino,
        comision_envio: withThousandsDots(fee),
      },
      datos_destinatario: {
        nombre_destinatario,
        apellido_destinatario,
        numero_documento_identidad: valueOf(datos_formulario.personales, 'Cdtr.Id.PrvtId.Othr.Id') || '-',
        tipo_documento_identidad: documentLabel(destination, documentType),
        fecha_transaccion: epochSeconds(at),
        pais_destino: label_pais,
        codigo_transaccion: code,
        modalidad_destino: label_modalidad,
        numero_cuenta_bancaria: accountOf(recipient),
      },
    },
  }
}

function documentLabel({formulario_destinatario}: Quote['destination'], code: string) {
  // Searches the permitted values of all personal fields together, so the first field that has the
  // code gives the label. An unknown code becomes the general word.
  const allowed = formulario_destinatario.PERSONAL.flatMap(({validaciones}) => validaciones.valores_permitidos)
  return allowed.find(({key}) => key === code)?.value ?? 'Documento'
}

const [grey, blue, green, red] = [0, 1, 2, 3]

function stepsOf({recipient, quote, at}: Transfer, state: keyof typeof states) {
  const {label_pais, modalidad_destino} = quote.destination
  const {nombre_destinatario} = recipient
  const isCash = modalidad_destino === 'CASH_PICKUP'
  // A step that is not finished (grey or blue) has the date 0. Otherwise the date is the payment
  // time plus the delay, both in seconds.
  const step = (estado_titulo: string, estado_sub_titulo: string, status: number | undefined, after: number) => ({
    estado_titulo,
    estado_sub_titulo,
    estado_fecha: status === grey || status === blue ? 0 : epochSeconds(at) + after,
    status,
  })
  const steps = [
    step('Recibimos tu pago', 'Pagaste con Orvel Pay', green, 0),
    step(
      `Enviamos el dinero a ${label_pais}`,
      '',
      {paid: blue, sent: green, arrived: green, returned: green}[state],
      leavesAfter,
    ),
  ]
  // Returns early with a red third step and a card that leads to correcting the recipient. The
  // last step below can therefore do without a colour for returned.
  if (state === 'returned') {
    const pesos = withThousandsDots(quote.pesos)
    return [
      ...steps,
      {
        ...step('Transferencia anulada', `Devolvimos $${pesos} a tu cuenta Orvel Pay`, red, arrivesAfter),
        tarjeta_informativa: {
          titulo: 'El banco rechazó la cuenta',
          cuerpo: `Revisa los datos bancarios de ${nombre_destinatario}.`,
          half: {
            icono: picture('landmark'),
            titulo: 'Revisa los datos de tu destinatario',
            subtitulo: 'Transferencia anulada',
            cuerpo: `El banco nos devolvió el dinero porque la cuenta de ${nombre_destinatario} no existe o está cerrada. Corrige sus datos y repite el envío: el monto ya está en tu cuenta Orvel Pay.`,
            label_cta: 'Editar datos',
            editar_destinatario: true,
          },
        },
      },
    ]
  }
  const last = isCash ? `${nombre_destinatario} ya puede retirar el dinero` : `${nombre_destinatario} recibió el dinero`
  const next = isCash ? 'Dinero disponible para retiro' : 'Depósito en la cuenta'
  // The title tells of a completed delivery only once the transfer has arrived; before that it
  // names the coming step, grey while paid and blue while sent.
  return [
    ...steps,
    step(state === 'arrived' ? last : next, '', {paid: grey, sent: blue, arrived: green}[state], arrivesAfter),
  ]
}

/**
 * The assertion means that callers do not check for a missing destination. One that is withdrawn
 * from the offer must still be found, or its old transfers could not be listed.
 */
export const optionOf = (recipient: Recipient) =>
  findDestination(recipient.pais_destino_modalidad_destino_moneda_destino)!
