import {makeChange} from '@/network/change'
import type {Json} from '@/network/http'
import {codeOf, done, reasonOf} from '@/network/operation'
import {optional, or, record, strictList, text, whole, textOrNone} from '@/values/records'
import {askCourier, askWholeCourier, noAnswer} from '../courierApi'
import type {Bag} from '../shipping/quotesApi'

/** A paid parcel that can be put into a mailbox. */
export type ScannedOrder = {
  orderId: string
  /** The code as the user scanned or typed it. */
  scannedCode: string
  /** Number of packages. */
  shipmentSize: number
}

type OrderAnswer =
  /** An empty bag, with which a new parcel begins. */
  | {kind: 'bag'; bag: Bag}
  | {kind: 'order'; order: ScannedOrder}
  | {kind: 'refused'; code: string; title: string; text: string}

const readBag = record({orderId: text, size: text, sizeLabel: optional(text)})
const readOrder = record({orderId: text, shipmentSize: whole})
const readRefusal = or(record({message: textOrNone, message_description: textOrNone}), {
  message: '',
  message_description: '',
})

/** Finds the bag or the order to which a scanned code belongs. */
export async function fetchScannedOrder(code: string): Promise<OrderAnswer> {
  const read = ({exitCode, data}: Json): OrderAnswer => {
    const exit = textOrNone(exitCode).trim().toUpperCase()
    if (exit === 'S010') return {kind: 'bag', bag: readBag(data)}
    if (exit === 'S020') return {kind: 'order', order: {...readOrder(data), scannedCode: code}}
    const {message, message_description} = readRefusal(data)
    return {kind: 'refused', code: exit, title: message, text: message_description}
  }
  const answer = await askWholeCourier('envios_ordenconsulta_get', {orderId: code}, read)
  if (answer.kind === 'answer') return answer.data
  return {
    kind: 'refused',
    code: codeOf(answer),
    title: reasonOf(answer),
    text: answer.kind === 'lost' ? noAnswer : '',
  }
}

type Admission = {transactionId: string; pointId: string; email: string; deviceId: string; orders: ScannedOrder[]}

/** Sends the parcels that the user puts into a mailbox. `fetchAdmissionStatus` returns whether they were admitted. */
export const startSelfAdmission = ({transactionId, pointId, email, deviceId, orders}: Admission) =>
  makeChange(
    () =>
      askCourier(
        'motorpagoenvios_inicio_post',
        {
          transaccion_id: transactionId,
          envios: orders.map(({orderId, shipmentSize}) => ({orderId, shipmentSize, nimboId: pointId, email})),
          monto: 0,
          flagPago: false,
          idEquipo: deviceId,
          osType: 'normal',
          tipo_forma_pago: '',
          tipoAutorizador: '',
          forma_pago_id: '',
        },
        done,
      ),
    {
      before: 'unknown',
      async look() {
        const status = await fetchAdmissionStatus(transactionId)
        return status === 'silent' ? undefined : status
      },
      shows: status => status !== 'unknown',
    },
  )

export type AdmissionStatus =
  | 'done'
  | 'pending'
  | 'failed'
  /** The back end does not know the admission's id. */
  | 'unknown'
  /** No response, or one without a state. */
  | 'silent'

const refusals: Record<string, AdmissionStatus> = {206: 'pending', 404: 'unknown'}

export async function fetchAdmissionStatus(transaccion_id: string): Promise<AdmissionStatus> {
  const read = ({exitCode}: Json) => (exitCode === 'S000' ? 'done' : exitCode ? 'failed' : 'silent')
  const answer = await askWholeCourier('envios_estadoconsulta_get', {transaccion_id}, read)
  if (answer.kind === 'answer') return answer.data
  return answer.kind === 'lost' || !answer.code ? 'silent' : (refusals[answer.code] ?? 'failed')
}

type AdmissionDetail = {admitted: string[]; notAdmitted: string[]}

/** The back end leaves out an empty list. If both lists are missing, the result is unknown. */
const orders = or(strictList(text), undefined)
const readDetail = record({os_admitidas: orders, os_no_admitidas: orders})
const ended = ['S200', 'S820', 'U000']

/**
 * Returns the back end's message when there is no result. Under an id that the back end does not know, nothing was
 * admitted.
 */
export async function fetchAdmissionDetail(transaccion_id: string): Promise<AdmissionDetail | {message: string}> {
  const read = ({exitCode, user_message, data}: Json) => {
    if (!ended.includes(String(exitCode))) return {message: textOrNone(user_message)}
    const {os_admitidas: admitted, os_no_admitidas: notAdmitted} = readDetail(data)
    return admitted || notAdmitted ? {admitted: admitted ?? [], notAdmitted: notAdmitted ?? []} : {message: ''}
  }
  const answer = await askWholeCourier('envios_detalletransaccion_get', {transaccion_id}, read)
  if (answer.kind === 'answer') return answer.data
  const isUnknown = answer.kind === 'refused' && answer.code === '404'
  return isUnknown ? {admitted: [], notAdmitted: []} : {message: reasonOf(answer)}
}
