/*
 * Sends the analytics events of the QR payment, from reading the code to viewing the receipt.
 * Every event carries the funnel name; screen views pass through one helper that adds the screen's
 * class and name, and the rest are tagged directly. Small builders derive the merchant, branch,
 * payment and error parameters, so that related events describe the same sale alike. Nothing is
 * stored here, so callers decide when and in what order events are sent.
 */
import {firebaseGenericTag, type TagParameters} from '@/platform/analytics'
import {PaymentType} from '@/values/enumerations'
import type {QrPaymentError} from './qrApi'
import type {QrSale} from './qrSale'

const funnel = {funnel_nombre: 'pagQr'}

export const originOf = (isFromLink: boolean) => (isFromLink ? 'dynamic_link' : 'escaner')

export const logRead = (qr: string, isFromLink: boolean, caso: 'ok' | 'sin_medios_pago') =>
  firebaseGenericTag('pagQr_lectura', {...funnel, origen: originOf(isFromLink), caso, qr})

/**
 * Shared by the view and the click of the dialog, so that both name the same component.
 */
const noMethods = {...funnel, componenteUi_nombre: 'pagQr_modalSinMePago'}
export const logNoMethods = (qr: string) => firebaseGenericTag('modal_informacion_ver', {...noMethods, qr})
export const logAddCard = (qr: string) =>
  firebaseGenericTag('modal_informacion_clic', {...noMethods, boton_cta: 'agregarTarjeta', qr})

/**
 * An error without a code is sent as the text `null`, whereas a code of 0 stays `0`, because `??`
 * replaces only a missing value.
 */
const reasonOf = ({code, message}: QrPaymentError) => ({error_motivo: message, error_codigo: String(code ?? null)})
const readError = {...funnel, componenteUi_nombre: 'pagQr_modalErrorGenerico'}
export const logReadError = (qr: string, error: QrPaymentError) =>
  firebaseGenericTag('modal_error_ver', {...readError, qr, ...reasonOf(error)})
export const logScanAgain = (qr: string, error: QrPaymentError) =>
  firebaseGenericTag('modal_error_clic', {...readError, qr, boton_cta: 'escanearQr', ...reasonOf(error)})

/**
 * `qr` is given separately because the sale, which also holds it, may be missing.
 */
type Failure = {qr: string; error: QrPaymentError; step: 'lectura' | 'inicio_pago' | 'pago'; isFromLink: boolean}

/** A sale that could not be read has no merchant. */
export const logErrorView = ({qr, error, step, isFromLink}: Failure, sale?: QrSale) =>
  logView('/pagQr_errorGenerico', 'Error Generico', {
    ...placeOf(sale),
    qr,
    ...reasonOf(error),
    error_caso: step,
    dynamic_origen: String(isFromLink),
  })

/**
 * The parameters are spread last, so a key given by a caller would replace the funnel or screen
 * value of the same name. The name `Comprobante de Pago` is sent as `Pago QR - Comprobante de
 * Pago`.
 */
const logView = (screen_class: string, name: string, parameters: TagParameters) =>
  firebaseGenericTag('screen_view', {...funnel, screen_class, screen_name: `Pago QR - ${name}`, ...parameters})

/**
 * Missing values become empty text, so the keys are present in the event even without a sale.
 */
const merchantOf = (sale?: QrSale) => ({
  comercio_id: sale?.data_comercio.id_comercio ?? '',
  comercio_nombre: sale?.data_comercio.nombre_comercio ?? '',
})
const placeOf = (sale?: QrSale) => ({...merchantOf(sale), sucursal_id: sale?.data_venta.sucursal_id ?? ''})

export const logNotAdmittedView = (sale: QrSale, kind: PaymentType) =>
  logView('/pagQr_mePagoNoAdmitido', 'Medio de pago no admitido', {
    ...merchantOf(sale),
    medio_pago_utilizado: PaymentType[kind],
  })

export const logAddMethodView = (sale: QrSale) =>
  logView('/pagQr_agregarMePago', 'Agregar método de pago', merchantOf(sale))

/**
 * Sends two events: the view of the checkout and the intention to pay. The second adds the
 * transaction and the total as text, so 8500 is sent as `8500` in a string.
 */
export function logCheckoutView(sale: QrSale) {
  const {qr_id: qr, transaccion_id, data_venta, data_comercio} = sale
  const comercio_empresa = data_comercio.fidelidad_codigo_empresa
  logView('/pagQr_checkoutUnificado', 'Checkout Unificado', {...placeOf(sale), comercio_empresa, qr})
  const montoTotal = String(data_venta.total_pago)
  firebaseGenericTag('pagQr_intencion', {...funnel, qr, transaccion_id, ...placeOf(sale), montoTotal})
}

export const logLoaderView = (sale: QrSale) =>
  logView('/pagQr_loaderGenerico', 'Loader Generico', {...placeOf(sale), qr: sale.qr_id})

/**
 * Used for both the payment and the approved page, which therefore report the same total, code and
 * transaction.
 */
const paymentOf = (sale: QrSale) => ({
  ...placeOf(sale),
  pago_total: String(sale.data_venta.total_pago),
  qr: sale.qr_id,
  transaccion_id: sale.transaccion_id,
})

export const logPaid = (sale: QrSale) => firebaseGenericTag('pagQr_pagoOk', {...funnel, ...paymentOf(sale)})

export const logApprovedView = (sale: QrSale) => logView('/pagQr_aprobadisimo', 'Aprobadisimo', paymentOf(sale))

/**
 * Leaves out the branch and the code; the transaction identifies the sale here.
 */
export const logReceiptView = ({transaccion_id, data_comercio}: QrSale) =>
  logView('/pagQr_comprobante', 'Comprobante de Pago', {
    comercio_empresa: data_comercio.fidelidad_codigo_empresa,
    transaccion_id,
    origen: 'flujo_pago',
  })
