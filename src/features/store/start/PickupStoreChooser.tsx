import {firebaseGenericTag} from '@/platform/analytics'
import type {MapStation} from '@/features/stations'
import {joinStoreCodes} from './nearbyStations'
import {openStationStore} from './openStore'
import {StoreChooser} from './StoreChooser'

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
