import {replaceRoute} from '../../design/navigation'
import {AmplitudService} from '../../platform/analytics'
import {fetchAsyncHomeInfoFromAPI} from '../../session/refreshUser'
import {setCarbonCompensation} from './carbonApi'

declare module '../../design/navigation' {
  interface Routes {
    '/huella-de-carbono': undefined
  }
}

/** The person has confirmed that they leave the programme; the confirmation has closed itself. */
export async function confirmCarbonSwitchOff(): Promise<void> {
  void AmplitudService.logEvent('confirmarDesactivacionHuella', undefined, {es_huella_carbono: false})
  const {data} = await setCarbonCompensation(0)
  if (data == null) return
  fetchAsyncHomeInfoFromAPI()
  replaceRoute('/huella-de-carbono')
}
