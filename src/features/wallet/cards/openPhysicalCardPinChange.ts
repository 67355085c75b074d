/*
 * Leads to the page for a new card PIN if the user has an active physical card and enters the PIN
 * asked for here, and otherwise to the page that fits the card.
 */
import {AmplitudService, firebaseGenericTag, walletLogScreenView} from '../../../platform/analytics'
import {requestPinFromUser} from '../../pin'
import {openFlow} from '../flows'
import {wallet} from '../WalletStore'

/** The four digits for payments in person; who has no physical card is led to one. */
export async function openPhysicalCardPinChange(): Promise<void> {
  const card = wallet().personalAccount?.tarjetas.find(({tarjetaTipo}) => tarjetaTipo === 'F')
  if (!card) return openFlow('/orvelpay/tarjetas/activar')
  // A card that exists but is not active goes to the cards' page instead.
  if (card.tarjetaEstadoOrvel !== 'ACTIVA') return openFlow('/orvelpay/tarjetas')
  void AmplitudService.logEvent('seleccionSubhomeTarjetaFisica', {nombre_cta: 'Cambiar Clave'})
  // The choice is already logged, but the click and the view follow only a valid PIN. Otherwise
  // the user stays where they are.
  if ((await requestPinFromUser()).pinStatus !== 'valid') return
  firebaseGenericTag('card_clic', {
    componenteUi_nombre: 'oPayTarFis_card_cambiarClaveDeTarjeta',
    funnel_nombre: 'oPayTarFis',
    id: 26,
  })
  walletLogScreenView(221, '/oPayTarFisCla_inicio', 'Orvel Pay Tarjeta Fisica Clave - Inicio')
  openFlow('/orvelpay/tarjetas/clave', {tarjetaId: card.tarjetaId})
}
