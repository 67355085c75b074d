import {FirebaseTagEvents, firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'

export const loyaltyName = () => userDataState.current.fidelidadAsociada.DescripcionTipoFidelidad

type Kind = 'Transaccional' | 'Puntos'

const opened: Record<Kind, string> = {
  Transaccional: 'visualizacion_comprobante',
  Puntos: 'visualizacion_comprobante_puntos',
}

/** Reports a receipt that was opened from the history. */
export function logReceiptView(kind: Kind, company: string): void {
  firebaseGenericTag(opened[kind], {tipo_fidelidad: loyaltyName()})
  firebaseGenericTag('screen_view', {
    screen_class: `/his_Comprobante[${company}][${kind}]`,
    screen_name: `Historial - Comprobante [${company}][${kind}]`,
    content_group: `his_[${company}][${kind}]`,
    id: 94,
  })
}

/**
 * Reports the receipt of an attended refuelling. Payments at a till or with a partner's code have always been reported
 * in the same way.
 */
export const logPaidReceiptView = () =>
  FirebaseTagEvents.logScreenView(
    5,
    '/comAsiTx_comprobanteDeCompra',
    'Combustible Asistido - Comprobante de compra',
    'comAsiTx',
  )

/** Reports the receipt of a self-service refuelling, after the payment and from the history. */
export const logSelfServiceReceiptView = () =>
  FirebaseTagEvents.logScreenView(
    75,
    '/comAutTx_comprobanteDeCompra',
    'Combustible Autoservicio - Comprobante de compra',
    'comAutTx',
  )
