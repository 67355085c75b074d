/*
 * Logs the tap in Firebase and Amplitude, then opens WhatsApp and hands back its promise.
 */
import {AmplitudService} from '@/platform/analytics'
import {tagCourierButton} from '../courierEvents'
import {openWhatsAppHelp} from '../courierPages'

export function openCourierSupportChat(): Promise<void> {
  tagCourierButton('nimExp_boton_wspAyuda')
  AmplitudService.logEvent('seleccionWhatsappNimbo')
  return openWhatsAppHelp()
}
