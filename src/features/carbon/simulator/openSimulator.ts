/*
 * Opens the carbon simulator and logs where the person came from.
 */
import {openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'

export function openSimulator(origin: string): void {
  openRoute('/huella-de-carbono/simulador')
  AmplitudService.logEvent('simuladorCompHuella', {origen: origin})
}
