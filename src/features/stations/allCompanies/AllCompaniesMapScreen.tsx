import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {MapButton} from '../../../design/map/MapButton'
import {MapTabs} from '../../../design/map/MapTabs'
import {OrvelMap} from '../../../design/map/OrvelMap'
import {closeRoute, openRoute} from '../../../design/navigation'
import {kitBlue, kitWhite} from '../../../design/palette'
import {useScreenSize} from '../../../design/screen'
import {SlidingPanel} from '../../../design/panels/SlidingPanel'
import {appRemoteSettings} from '../../../session/remoteSettings'
import {stationsMapFilterState} from '../stationsMapFilterState'
import {
  logAmbrelMapEvent,
  logBack,
  logMapHomeScreenView,
  logMapMoved,
  logMapSearchEvent,
  logPanelPulled,
  logStationContentEvent,
  logStationTap,
  logStoreListed,
} from './events'
import {mapBloc, type MapBloc} from './MapBloc'
import {isCharging, type MapStation} from './mapStations'
import {AllCompaniesList, QuickControls} from './AllCompaniesList'
import {openEvStationSheet, openFuelStationCard, openStoreDetailSheet} from './sheets'
import type {MapQuickFilters, MapMode} from '../../../values/enumerations'

/** `tindra` shows the stores alone. */

/** The stations of all companies. */
export const AllCompaniesMapScreen = observer(function AllCompaniesMapScreen({
  mode,
  listed,
}: {
  mode: MapMode
  listed?: string[]
}) {
  const [bloc] = useState(mapBloc)
  const [stop, setStop] = useState(0)
  const hasMoved = useRef(false)
  const {height} = useScreenSize()
  const {top, bottom} = useContext(SafeAreaInsetsContext) ?? {top: 0, bottom: 0}
  const {isStoreView, isEvView} = bloc

  useEffect(() => {
    bloc.showTab(mode === 'tindra' ? 'scanAndGo' : stationsMapFilterState.filter)
    bloc.listOnly(listed)
    void bloc.start()
    logMapHomeScreenView()
    return bloc.follow()
  }, [bloc, mode, listed])

  const lowest = (isStoreView ? 0.35 : 0.25) * height + bottom
  const heights = [lowest, 0.9 * (height - top)]

  const open = (station: MapStation) => {
    bloc.camera.moveTo(station)
    setStop(0)
    if (isStoreView) return openStoreDetailSheet(station)
    return isEvView || station.isUrbanCharger ? openEvStationSheet(station) : openFuelStationCard(station, bloc)
  }
  const openFromList = (station: MapStation) => {
    if (isStoreView) logStoreListed(station)
    if (isCharging(station) && isEvView) logStationContentEvent(station)
    else logStationTap(station, isStoreView)
    return open(station)
  }
  const back = () => {
    if (isStoreView) logBack()
    bloc.showTab('all')
    closeRoute()
  }
  const slide = (next: number) => {
    if (next > stop) logPanelPulled()
    setStop(next)
  }
  return (
    <View style={styles.page}>
      <OrvelMap
        camera={bloc.camera}
        markers={bloc.markers}
        groups={false}
        ownPosition={bloc.searched ? undefined : bloc.position}
        padding={{top: top + 100, bottom: lowest}}
        onTouch={() => {
          setStop(0)
          if (!hasMoved.current) logMapMoved()
          hasMoved.current = true
        }}
        onIdle={bloc.onCameraIdle}
        onMarkerTap={code => {
          const station = bloc.matching.find(candidate => candidate.code === code)
          if (!station) return
          logStationTap(station, isStoreView)
          void open(station)
        }}
      />
      <View style={[styles.top, {top: top + 8}]}>
        <MapButton icon="back_arrow.svg" color={kitBlue} label="Volver" onPress={back} />
        {mode !== 'tindra' && <FilterTabs bloc={bloc} />}
      </View>
      <View style={[styles.side, {bottom: lowest + 16}]}>
        {!isStoreView && (
          <MapButton
            icon="lib/assets/search.png"
            color={kitBlue}
            label="Buscar un lugar"
            onPress={() => {
              openRoute('/map/google_search')
              logMapSearchEvent()
            }}
          />
        )}
        <MapButton
          icon={bloc.isCentredOnUser ? 'lib/assets/goToMyLocation.png' : 'lib/assets/goToMyLocationInactive.png'}
          size={40}
          label="Ir a mi ubicación"
          onPress={bloc.moveToUserLocation}
        />
      </View>
      <SlidingPanel
        heights={heights}
        stop={stop}
        onStop={slide}
        label="Estaciones"
        header={!isStoreView && !isEvView && <QuickControls bloc={bloc} />}
      >
        <AllCompaniesList bloc={bloc} onOpen={openFromList} />
      </SlidingPanel>
    </View>
  )
})

const labels: Record<MapQuickFilters, string> = {
  all: 'Todos',
  stations: 'Estaciones',
  ambrel: 'Ambrel',
  scanAndGo: 'Tienda',
}

const FilterTabs = observer(function FilterTabs({bloc}: {bloc: MapBloc}) {
  const tabs = (Object.keys(labels) as MapQuickFilters[]).filter(tab => tab !== 'ambrel' || appRemoteSettings.evOnMap)
  const select = (tab: MapQuickFilters) => {
    if (tab === 'ambrel' && tab !== bloc.tab) logAmbrelMapEvent()
    bloc.selectTab(tab)
  }
  return (
    <MapTabs tabs={tabs.map(key => ({key, label: labels[key]}))} chosen={bloc.tab} onChoose={select} color={kitBlue} />
  )
})

const styles = StyleSheet.create({
  page: {flex: 1, overflow: 'hidden', backgroundColor: kitWhite},
  top: {position: 'absolute', left: 16, right: 0, flexDirection: 'row', columnGap: 12, pointerEvents: 'box-none'},
  side: {position: 'absolute', right: 16, rowGap: 12},
})
