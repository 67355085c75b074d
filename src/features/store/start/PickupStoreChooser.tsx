import {firebaseGenericTag} from '../../../platform/analytics'
import type {MapStation} from '../../stations'
import {joinStoreCodes} from './nearbyStations'
import {openStationStore} from './openStore'
import {StoreChooser} from './StoreChooser'
import {logStartStoreOrderFromMap} from './storeStartEvents'

type PickupStoreChooserProps = {stations: MapStation[]; onClose: () => void}

export const logAutomatchMultipleView = (stations: MapStation[]) =>
  firebaseGenericTag('tindra_automatch_multiple_visualizacion', {
    funnel_nombre: 'tinCliTx',
    componenteUi_nombre: 'tinCliTx_automatch',
    tienda_automatch: joinStoreCodes(stations),
  })

export function PickupStoreChooser({stations, onClose}: PickupStoreChooserProps) {
  const pick = ({stores: [store]}: MapStation) => {
    void openStationStore(store?.code, {origin: 'MAPA', locationCase: 'AUTOMATCH_MULTIPLE'})
    logStartStoreOrderFromMap()
    logAutomatchMultipleView(stations)
  }
  return (
    <StoreChooser
      title="Pedido en tienda"
      question="¿Dónde quieres retirar?"
      stations={stations}
      onPick={pick}
      onClose={onClose}
    />
  )
}
