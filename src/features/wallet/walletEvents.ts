import {AmplitudService, firebaseGenericTag, walletLogFunnelScreenView} from '@/platform/analytics'

/* Analytics events of the wallet's home and its choices. */

export const logHomeSelection = (nombre_cta: string) => AmplitudService.logEvent('seleccionHomeOrvelPay', {nombre_cta})

const logClick = (id: number, componenteUi_nombre: string, funnel_nombre: string) =>
  firebaseGenericTag('boton_clic', {id, funnel_nombre, componenteUi_nombre})

export const logButton = (name: string, funnel = 'oPayGen') => logClick(28, name, funnel)
/** Logs a tap on an option that looks like a card. */
export const logOptionButton = (name: string, funnel = 'oPayGen') => logClick(26, name, funnel)

/** Logs the view of a general screen, for example "/oPayGen_home". */
export const logWalletView = (id: number, screen: string, name: string) =>
  walletLogFunnelScreenView(id, `/oPayGen_${screen}`, `Orvel Pay - ${name}`, 'oPayGen')

export const logPayAndChargeView = () => logWalletView(139, 'p2p', 'Pagar y Cobrar')
