import {listOrEmpty, map, or, record, text, whole} from '../../../values/records'
import {readAnswer, sendCourierPost} from '../courierApi'
import type {Bag} from '../shipping/quotesApi'

/** A parcel that was paid before, to be handed in. */
export type ScannedOrder = {
  orderId: string
  /** As it was read or typed. */
  scannedCode: string
  /** How many packages belong to it. */
  shipmentSize: number
}

type OrderAnswer =
  /** An empty bag: a new parcel begins with it. */
  | {kind: 'bag'; bag: Bag}
  | {kind: 'order'; order: ScannedOrder}
  | {kind: 'refused'; code: string; title: string; text: string}

const readBag = record({orderId: text, size: text, sizeLabel: text})
const readOrder = record({orderId: text, shipmentSize: whole})
const readRefusal = record({message: or(text, ''), message_description: or(text, '')})

/** What stands behind the code on a bag or a label. */
export async function fetchScannedOrder(code: string, {showLoader = true} = {}): Promise<OrderAnswer> {
  const response = await sendCourierPost('envios_ordenconsulta_get', {orderId: code}, {showLoader})
  const exitCode = or(text, '')(response.jsonResponse.exitCode).trim().toUpperCase()
  const {data, error} = readAnswer(response, (value, at): OrderAnswer => {
    if (exitCode === 'S010') return {kind: 'bag', bag: readBag(value, at)}
    if (exitCode === 'S020') return {kind: 'order', order: {...readOrder(value, at), scannedCode: code}}
    const {message: title, message_description} = readRefusal(value, at)
    return {kind: 'refused', code: exitCode, title, text: message_description}
  })
  return data ?? {kind: 'refused', code: error!.statusCode, title: error!.userMessage, text: error!.userMessageSub}
}

type Admission = {transactionId: string; pointId: string; email: string; deviceId: string; orders: ScannedOrder[]}

/** False when the back end has not taken it on. */
export async function startSelfAdmission(admission: Admission): Promise<boolean> {
  const {transactionId, pointId, email, deviceId, orders} = admission
  const response = await sendCourierPost('motorpagoenvios_inicio_post', {
    transaccion_id: transactionId,
    envios: orders.map(({orderId, shipmentSize}) => ({orderId, shipmentSize, nimboId: pointId, email})),
    monto: 0,
    flagPago: false,
    idEquipo: deviceId,
    osType: 'normal',
    tipo_forma_pago: '',
    tipoAutorizador: '',
    forma_pago_id: '',
  })
  return !readAnswer(response, () => true).error
}

/** "pending" while it runs, "silent" without an answer in time. */
export async function fetchAdmissionStatus(transaccion_id: string): Promise<'done' | 'pending' | 'silent' | 'failed'> {
  const response = await sendCourierPost('envios_estadoconsulta_get', {transaccion_id}, {showLoader: false})
  const {statusCode, exitCode} = response.jsonResponse
  if (response.wasTimeout) return 'silent'
  if (statusCode === '206') return 'pending'
  return !response.hasError && statusCode === '200' && exitCode === 'S000' ? 'done' : 'failed'
}

type AdmissionDetail = {admitted: string[]; notAdmitted: string[]}

const readDetail = record({os_admitidas: listOrEmpty(text), os_no_admitidas: listOrEmpty(text)})
const ended = ['S200', 'S820', 'U000']

/** Gives the back end's words when it has no result. An id that it has never heard of has admitted nothing. */
export async function fetchAdmissionDetail(transaccion_id: string): Promise<AdmissionDetail | {message: string}> {
  const response = await sendCourierPost('envios_detalletransaccion_get', {transaccion_id}, {showLoader: false})
  const {exitCode, user_message} = map(response.jsonResponse)
  const {data, error} = readAnswer(response, (value, at) => {
    if (!ended.includes(String(exitCode))) return {message: or(text, '')(user_message)}
    const {os_admitidas: admitted, os_no_admitidas: notAdmitted} = readDetail(value, at)
    return {admitted, notAdmitted}
  })
  if (error?.statusCode === '404') return {admitted: [], notAdmitted: []}
  return data ?? {message: error!.userMessage}
}
