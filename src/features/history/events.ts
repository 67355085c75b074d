import {firebaseGenericTag} from '../../platform/analytics'
import {userDataState} from '../../session/appState'

export const loyaltyName = () => userDataState.current.fidelidadAsociada.DescripcionTipoFidelidad

type Kind = 'Transaccional' | 'Puntos'

const opened: Record<Kind, string> = {
  Transaccional: 'visualizacion_comprobante',
  Puntos: 'visualizacion_comprobante_puntos',
}

/** A receipt was opened from the history. */
export function logReceiptView(kind: Kind, company: string): void {
  firebaseGenericTag(opened[kind], {tipo_fidelidad: loyaltyName()})
  firebaseGenericTag('screen_view', {
    screen_class: `/his_Comprobante[${company}][${kind}]`,
    screen_name: `Historial - Comprobante [${company}][${kind}]`,
    content_group: `his_[${company}][${kind}]`,
    id: 94,
  })
}
