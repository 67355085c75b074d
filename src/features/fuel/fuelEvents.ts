import {AmplitudService, FirebaseTagEvents} from '@/platform/analytics'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {PaymentType} from '@/values/enumerations'
import type {FuelCheckout} from './checkout/FuelCheckout'

/** The three ways to buy at a station with the app. */
export type FuelSaleKind = 'attended' | 'selfService' | 'island'

const saleKinds = {
  attended: ['/comAsiTx_', 'Combustible Asistido - ', 'comAsiTx'],
  selfService: ['/comAutTx_', 'Combustible Autoservicio - ', 'comAutTx'],
  island: ['/venIslTx_', 'Venta en Isla - ', 'venIslTx'],
} as const

const steps = {
  attended: {
    refuelling: [1, 'estadoDeCarga', 'Estado de Carga'],
    checkout: [2, 'checkoutUnificado', 'Checkout Unificado'],
    validation: [4, 'validacionDeTransaccion', 'Validacion De Transaccion'],
    approved: [3, 'pagoAprobado', 'Pago Aprobado'],
    rejected: [7, 'pagoRechazado', 'Pago Rechazado'],
    receipt: [5, 'comprobanteDeCompra', 'Comprobante de compra'],
  },
  selfService: {
    onboarding: [77, 'onboarding', 'Onboarding'],
    product: [72, 'seleccionDeProducto', 'Seleccion De Producto'],
    checkout: [73, 'checkoutUnificado', 'Checkout Unificado'],
    validation: [74, 'validacionDeTransaccion', 'Validacion de Transaccion'],
    approved: [78, 'pagoAprobado', 'Pago Aprobado'],
    rejected: [79, 'pagoRechazado', 'Pago Rechazado'],
    receipt: [75, 'comprobanteDeCompra', 'Comprobante de compra'],
  },
  island: {
    onboarding: [142, 'onboarding', 'Onboarding'],
    scan: [143, 'escanear', 'Escanear'],
    checkout: [144, 'checkout', 'Checkout'],
    validation: [145, 'validacionDeTransaccion', 'Validacion de Transaccion'],
    approved: [146, 'pagoAprobado', 'Pago Aprobado'],
    rejected: [147, 'pagoRechazado', 'Pago Rechazado'],
    receipt: [148, 'comprobanteDeCompra', 'Comprobante de compra'],
  },
} as const

type StepOf<R extends FuelSaleKind> = keyof (typeof steps)[R]

/** Logs that a screen of this kind of sale was opened. */
export function logStep<R extends FuelSaleKind>(kind: R, step: StepOf<R>): void {
  const [path, name, funnel] = saleKinds[kind]
  const [id, screenClass, screenName] = steps[kind][step] as readonly [number, string, string]
  // The event for the validation of an island sale has never contained a funnel.
  const isWithoutFunnel = kind === 'island' && step === 'validation'
  FirebaseTagEvents.logScreenView(id, path + screenClass, name + screenName, isWithoutFunnel ? undefined : funnel)
}

/** Logs an event of an attended refuelling to the second analytics service. */
export const logAttended = (name: string, properties: Record<string, unknown> = {}) =>
  AmplitudService.logEvent(name, {funnel: 'Combustible Asistido', ...properties})

/** Describes an attended refuelling in the events before and after its payment. */
export const describePayment = ({price, tip, total = 0}: FuelCheckout, method: PaymentMethod) => ({
  monto: total,
  propina: tip,
  metodo_de_pago: method.code,
  titulo_cupon: price?.coupons.map(coupon => coupon.DescripcionCupon) ?? [],
  descuento: price?.coupons.map(coupon => coupon.ValorCupon) ?? [],
  codigo_tipo_cupon: price?.coupons.map(coupon => coupon.cuponId) ?? [],
})

/** Describes the payment method to the first analytics service. */
export const describeMethod = ({lastDigits, kind}: PaymentMethod, tip: number, site: string) => ({
  propina: String(tip),
  metodo_pago_descripcion: lastDigits,
  metodo_pago_tipo: PaymentType[kind],
  codigo_sitio: site,
})
