import {replaceRoute} from '../../design/navigation'
import {AmplitudService} from '../../platform/analytics'
import {fetchAsyncHomeInfoFromAPI} from '../../session/userRecord'
import {setCarbonCompensation} from './carbonApi'

/** The person has confirmed that they join. */
export async function activateCarbonProgramme(): Promise<void> {
  void AmplitudService.logEvent('confirmarActivacionCompHuella', undefined, {es_huella_carbono: true})
  if (await change(1)) replaceRoute('/huella-de-carbono/activada')
}

/** The person has confirmed that they leave. */
export async function deactivateCarbonProgramme(): Promise<void> {
  void AmplitudService.logEvent('confirmarDesactivacionHuella', undefined, {es_huella_carbono: false})
  if (await change(0)) replaceRoute('/huella-de-carbono', {isActive: false})
}

async function change(state: 0 | 1): Promise<boolean> {
  const isChanged = await setCarbonCompensation(state)
  // Also after a failure: what has been lost may be the answer alone, and from then on each load costs more or less.
  fetchAsyncHomeInfoFromAPI()
  return isChanged
}
