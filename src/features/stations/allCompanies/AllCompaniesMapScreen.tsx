/*
 * Puts the station map together from the map, the sliding list, the tabs and the round buttons,
 * all fed by one `MapBloc`. An effect sets the tab and the permitted stations, starts the bloc and
 * undoes the tab on leaving. Taps on a marker and on a row are logged differently but meet in
 * `open`, which tells the bloc, lowers the panel and opens the sheet that suits the view. The
 * screen's own state is just the panel's stop.
 */
import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {BackControl} from '@/design/controls/BackControl'
import {useReturn} from '@/design/loading/useLoadable'
import {goToOwnPlace} from '@/design/map/goToOwnPlace'
import {MapButton} from '@/design/map/MapButton'
import {MapTabs} from '@/design/map/MapTabs'
import {OrvelMap} from '@/design/map/OrvelMap'
import {PageName} from '@/design/notices/PageName'
import {closeRoute, openRoute, type Routes} from '@/design/navigation'
import {kitBlue, kitWhite} from '@/design/palette'
import {useScreenSize} from '@/design/screen'
import {SlidingPanel} from '@/design/panels/SlidingPanel'
import {appRemoteSettings} from '@/session/remoteSettings'
import {useNewFlow} from '@/session/useFlow'
import {
  logBack,
  logMapHomeScreenView,
  logMapMoved,
  logMapSearchEvent,
  logPanelTapped,
  logStationContentEvent,
  logStationTap,
  logStoreListed,
} from './events'
import {mapBloc, type MapBloc} from './MapBloc'
import type {MapStation} from './mapStations'
import {AllCompaniesList, QuickControls} from './AllCompaniesList'
import {openEvStationSheet, openFuelStationCard, openStoreDetailSheet} from './sheets'
import type {MapQuickFilters} from '@/values/enumerations'

/** The map with the stations of all companies, or only Tindra stores in the mode `tindra`. */
export const AllCompaniesMapScreen = observer(function AllCompaniesMapScreen({
  route: {params},
}: {
  route: {params: Routes['/map']}
}) {
  const {mode = 'eds', listed} = params ?? {}
  const bloc = useNewFlow(mapBloc)
  // An index into `heights`: 0 is the low position, 1 the high one.
  const [stop, setStop] = useState(0)
  const {height} = useScreenSize()
  const {top, bottom} = useContext(SafeAreaInsetsContext) ?? {top: 0, bottom: 0}
  const {isEvView, isMissing} = bloc
  // The first frame is rendered before the effect below chooses the stores.
  const isStoreView = mode === 'tindra' || bloc.isStoreView
  // While the directory is still loading this stays false unless `isMissing` is set, so the panel
  // does not rise for an empty list that may yet be filled.
  const hasNothing = isMissing || (!!bloc.directory.value && !bloc.shown.length)

  // The tab and the permitted stations are set before `start`, so the bloc starts with the right
  // selection. When `mode` or `listed` changes, the cleanup runs first and then all of this again.
  useEffect(() => {
    if (mode === 'tindra') bloc.showTab('scanAndGo')
    bloc.listOnly(listed)
    void bloc.start()
    logMapHomeScreenView()
    return () => {
      bloc.place.leave()
      bloc.showTab('all')
    }
  }, [bloc, mode, listed])
  useReturn(bloc.directory.load)

  // High enough for the error message and its button.
  const lowest = (hasNothing ? 0.45 : isStoreView ? 0.35 : 0.25) * height + bottom
  // With a height of 800, a top inset of 40 and a bottom inset of 20, the low stop is 220, or 300
  // for stores and 380 when there is nothing to list. The high stop is 684.
  const heights = [lowest, 0.9 * (height - top)]

  const open = (station: MapStation) => {
    bloc.open(station)
    setStop(0)
    // The store view decides first. Outside it, an urban charger gets the EV sheet even when the
    // EV view is not chosen.
    if (isStoreView) return openStoreDetailSheet(station, bloc, mode === 'tindra')
    return isEvView || station.isUrbanCharger ? openEvStationSheet(station, bloc) : openFuelStationCard(station, bloc)
  }
  // Logs by view before opening. Markers have their own logging, which is why this is kept out of
  // `open`.
  const openFromList = (station: MapStation) => {
    if (isStoreView) logStoreListed(station)
    else if (isEvView) logStationContentEvent(station)
    else logStationTap(station)
    return open(station)
  }
  const back = () => {
    closeRoute()
    // `isStoreView` was read during rendering, so the tab being reset on leaving does not change
    // it here.
    if (isStoreView) logBack()
  }
  const tapHandle = () => {
    // Only raising the panel is logged, not lowering it.
    if (stop === 0) logPanelTapped()
    setStop(stop === 0 ? 1 : 0)
  }
  return (
    <View style={styles.page}>
      <PageName text="Mapa" />
      <View style={[styles.top, {top: top + 8}]}>
        <BackControl on="picture" onPress={back} />
        {mode !== 'tindra' && <FilterTabs bloc={bloc} />}
      </View>
      <View style={[styles.side, {bottom: lowest + 16}]}>
        <MapButton
          icon={bloc.isCentredOnUser ? 'lib/assets/goToMyLocation.png' : 'lib/assets/goToMyLocationInactive.png'}
          size={40}
          label="Ir a mi ubicación"
          onPress={() => goToOwnPlace(bloc.place)}
        />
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
      </View>
      <SlidingPanel
        heights={heights}
        stop={stop}
        onStop={setStop}
        onHandleTap={tapHandle}
        label="Estaciones"
        header={!isStoreView && !isEvView && !isMissing && <QuickControls bloc={bloc} />}
      >
        <AllCompaniesList bloc={bloc} onOpen={openFromList} />
      </SlidingPanel>
      <OrvelMap
        camera={bloc.camera}
        markers={bloc.markers}
        // `markers` are already chosen for the zoom.
        thinning={() => 0}
        apart={bloc.searched}
        isListed={id => bloc.shown.some(({code}) => code === id)}
        ownPosition={bloc.place.searched ? undefined : bloc.place.dot}
        padding={{top: top + 100, bottom: lowest}}
        onTouch={() => setStop(0)}
        // While the camera is moving, the app moves the map, not the user.
        onMoveStart={() => bloc.camera.isMoving || logMapMoved()}
        onIdle={bloc.onCameraIdle}
        onMarkerTap={code => {
          // The map reports only the code, so the station is looked up among the matching ones. A
          // code that is no longer there is ignored.
          const station = bloc.matching.find(candidate => candidate.code === code)
          if (!station) return
          logStationTap(station, isStoreView)
          void open(station)
        }}
      />
    </View>
  )
})

/**
 * The order of the keys is the order of the tabs. The `Record` type requires a label for each
 * filter.
 */
const labels: Record<MapQuickFilters, string> = {
  all: 'Todos',
  stations: 'Estaciones',
  ambrel: 'Ambrel',
  scanAndGo: 'Tienda',
}

const FilterTabs = observer(function FilterTabs({bloc}: {bloc: MapBloc}) {
  // The `ambrel` tab depends on a remote setting; the others are shown regardless. The cast is
  // needed because `Object.keys` returns plain strings.
  const tabs = (Object.keys(labels) as MapQuickFilters[]).filter(tab => tab !== 'ambrel' || appRemoteSettings.evOnMap)
  return (
    <MapTabs
      tabs={tabs.map(key => ({key, label: labels[key]}))}
      chosen={bloc.tab}
      onChoose={bloc.selectTab}
      color={kitBlue}
    />
  )
})

/**
 * `top` spans nearly the whole width, and `box-none` lets touches between its controls pass
 * through to what lies beneath.
 */
const styles = StyleSheet.create({
  page: {flex: 1, overflow: 'hidden', backgroundColor: kitWhite},
  top: {position: 'absolute', left: 16, right: 0, flexDirection: 'row', columnGap: 12, pointerEvents: 'box-none'},
  side: {position: 'absolute', right: 16, rowGap: 12},
})
