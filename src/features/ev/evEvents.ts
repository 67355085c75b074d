import {FirebaseTagEvents, firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'

type View = Parameters<typeof FirebaseTagEvents.logScreenView>

const views = {
  landing: [274, '/amb_landing', 'Ambrel - Landing', 'amb'],
  introduction: [29, '/ambOnb_mapa', 'Ambrel Onboarding - Mapa', 'ambOnb'],
  help: [30, '/ambSopAyu_home', 'Ambrel Soprte y Ayuda -  Home', 'ambSopAyu'],
  connectors: [17, '/ambCar_seleccionDeConector', 'Ambrel Carga - Seleccion de conector', 'ambCar'],
  charging: [18, '/ambCar_cargaEnCurso', 'Ambrel Carga - Carga en curso', 'ambCar'],
  validation: [19, '/ambCar_validacionDeTransaccion', 'Ambrel Carga - Validacion de transaccion', 'ambCar'],
  paid: [20, '/ambCar_pagoAprobadoDeCarga', 'Ambrel Carga - Pago aprobado de carga', 'ambCar'],
  rejected: [21, '/ambCar_pagoRechazadoDeCarga', 'Ambrel Carga - Pago rechazado de carga', 'ambCar'],
  receipt: [22, '/ambCar_comprobanteDeCompra', 'Ambrel Carga - Comprobante de compra', 'ambCar'],
  noCards: [33, '/ambCar_sinTarjetas', 'Ambrel Carga - Sin Tarjetas', 'ambCar'],
  pending: [
    254,
    '/ambCar_cargaFinalizadaPagoPendienteDeCarga',
    'Ambrel Carga - Carga Finalizada Pago Pendiente',
    'ambCar',
  ],
  summary: [105, '/ambSus_resumenSuscrito', 'Ambrel Suscripcion - Resumen Suscrito', 'ambSus'],
  offer: [24, '/ambSus_informacion', 'Ambrel Suscripcion - Informacion', 'ambSus'],
  signUp: [25, '/ambSus_resumenNoSuscrito', 'Ambrel Suscripcion - Resumen No Suscrito', 'ambSus'],
  planValidation: [26, '/ambSus_validacionDeTransaccion', 'Ambrel Suscripcion - Validacion de transaccion', 'ambSus'],
  planPaid: [27, '/ambSus_pagoAprobado', 'Ambrel Suscripcion - Pago aprobado', 'ambSus'],
  planRejected: [104, '/ambSus_pagoRechazado', 'Ambrel Suscripcion - Pago rechazado', 'ambSus'],
  planNoCards: [178, '/ambSus_sinTarjetas', 'Ambrel Suscripcion - Sin Tarjetas', 'ambSus'],
  planEnd: [28, '/ambSus_modalDesuscripcion', 'Ambrel Suscripcion - Modal Desuscripcion', 'ambSus'],
} satisfies Record<string, View>

export const logEvView = (name: keyof typeof views) => FirebaseTagEvents.logScreenView(...(views[name] as View))

const logFunnel = (name: string, id: number) =>
  firebaseGenericTag(name, {id, id_equipo: getDeviceId(), funnel_nombre: 'gen'})

export const logEvMapFunnel = () => logFunnel('ambPer_mapa', 74)

/** Logs that the page of a running charge was opened. */
export function logCharging() {
  logEvView('charging')
  logFunnel('/ambCar_cargaEnCurso', 75)
}
