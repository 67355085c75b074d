import {billPaymentLogScreenView, FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {bills} from './BillsStore'

export const tagBills = (name: string, funnel_nombre: string, componenteUi_nombre: string, id: number) =>
  firebaseGenericTag(name, {
    funnel_nombre,
    componenteUi_nombre,
    id,
    tipoUsuario: bills().history?.length ? 'Antiguo' : 'Nuevo',
  })

export const tagBillsButton = (funnel: string, component: string) => tagBills('boton_clic', funnel, component, 28)

export function logBillsView(id: number, route: string, screenName: string): void {
  billPaymentLogScreenView(id, route, screenName)
  FBAppEvents.tagEvent(route)
}

export const logHomeScreenView = () => logBillsView(157, '/pagCue_home', 'Pago de Cuentas - Home')
