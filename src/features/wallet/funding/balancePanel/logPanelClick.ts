import {firebaseGenericTag} from '@/platform/analytics'

export const logPanelClick = (name: 'verSaldo' | 'abonarSaldo') =>
  firebaseGenericTag('boton_clic', {
    id: 28,
    funnel_nombre: 'oPayWidgetPago',
    componenteUi_nombre: `opayWidgetPago_boton_${name}`,
  })
