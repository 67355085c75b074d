import {openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'

export function openSimulator(origin: string): void {
  openRoute('/huella-de-carbono/simulador')
  void AmplitudService.logEvent('simuladorCompHuella', {origen: origin})
}
