import {showAlert} from '../../../design/dialogs'
import {openRoute} from '../../../design/navigation'
import {getStationDetails, type AnyStation} from '../data'

/** Opens a station's own page. */
export async function openStation(station: AnyStation): Promise<void> {
  const details = await getStationDetails(station)
  if (details) return openRoute('/map/station', {station, details})
  await showAlert({
    kind: 'error',
    title: 'Upps! Lo sentimos',
    message: 'No podemos navegar al detalle de la estación',
    primaryLabel: 'Entendido',
  })
}
