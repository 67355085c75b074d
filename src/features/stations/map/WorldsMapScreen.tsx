/*
 * Draws the full-screen map with its search bar, world tabs, buttons and station panel, which all
 * read one `StationsMap` that the screen creates and disposes. An effect starts that map and
 * closes the page when it ends up without stations. The panel's stop decides how much of the map
 * counts as covered, and that height both places the buttons and pads the camera. Searches and
 * world changes go to the shared map, whose observable changes redraw the screen.
 */
import {useFocusEffect, useNavigation} from '@react-navigation/native'
import {observer} from 'mobx-react-lite'
import {useCallback, useContext, useEffect, useRef, useState} from 'react'
import {AppState, StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {BackControl} from '@/design/controls/BackControl'
import {goToOwnPlace} from '@/design/map/goToOwnPlace'
import {MapButton, mapShadow} from '@/design/map/MapButton'
import {MapTabs} from '@/design/map/MapTabs'
import {OrvelMap} from '@/design/map/OrvelMap'
import {openRoute, type Routes} from '@/design/navigation'
import {PageName} from '@/design/notices/PageName'
import {usePage} from '@/design/pageHandle'
import {kitButtonBlue, kitDisabledText, kitNavyText, kitOptionBorder, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import {untilDrawn} from '@/values/pause'
import {worldKindForCode, type initDBs} from '../data'
import {showMapUnavailableAlert} from '../mapAlert'
import {askPlace} from '../search/PlaceSearchScreen'
import {openFromMap} from './openFromMap'
import {panelStops, StationPanel} from './StationPanel'
import {StationsMap} from './StationsMap'
import type {ButtonLocation} from '@/values/enumerations'

/**
 * Both bars lie below the safe area and add to the map's top padding while the controls are shown:
 * an inset of 47 gives 47 + 56 + 56 = 159.
 */
const topBar = 56
const worldBar = 56

/** The stations of a world, on the map and as a list. */
export const WorldsMapScreen = observer(function WorldsMapScreen({
  route: {params},
  asked,
}: {
  route: {params: Routes['/map/worlds']}
  /**
   * A catalogue request that is already running. Without it, `start` begins its own.
   */
  asked?: ReturnType<typeof initDBs>
}) {
  // Without a tab, `start` keeps the map's own default, the fuel world.
  const worldCode = params?.tab
  // The lazy initializer keeps one map, with its camera and filters, across renders. A plain `new
  // StationsMap()` as the argument would build another one on each render.
  const [map] = useState(() => new StationsMap())
  // The stop is an index into `heights` below, so the order of that array has to match
  // `panelStops`.
  const [stop, setStop] = useState(panelStops.half)
  const [showsControls, setShowsControls] = useState(true)
  // A touch closes the panel before the tap is handled, so the tap handler needs the stop from
  // before the touch. Reading `stop` there would make the tap that closes the panel hide the
  // controls too.
  const stopAtTouch = useRef(stop)
  const {height} = useScreenSize()
  const {top, bottom} = useContext(SafeAreaInsetsContext) ?? {top: 0, bottom: 0}

  const page = usePage()
  useEffect(() => {
    // Cleared by the cleanup, so that a start that ends late neither shows the alert nor closes a
    // page that is already gone.
    let isHere = true
    const start = async () => {
      // Stations end the start here. Otherwise the alert waits until the page is in front again,
      // and `isHere` is checked last because the screen can disappear during either wait.
      if ((await map.start(worldCode, asked)) || !(await page.isBackInFront()) || !isHere) return
      await showMapUnavailableAlert()
      page.close()
    }
    void start()
    return () => {
      isHere = false
      // Removes the listeners that `start` registered. When `worldCode` or `asked` changes, the
      // same map is disposed and started again, so they are not registered twice.
      map.dispose()
    }
  }, [map, worldCode, asked, page])

  // Connector states change by the minute.
  const seconds = map.kind === 'electromobility' ? map.world?.refreshSeconds : undefined
  const {isFocused} = useNavigation()
  useEffect(() => {
    // Worlds other than charging leave `seconds` undefined, and an interval of 0 also means no
    // timer, which would otherwise fire without a pause.
    if (!seconds) return
    // The timer keeps running behind other pages and in the background, but its ticks do nothing
    // there. Focus and app state are read at each tick, so neither has to restart the effect.
    const refresh = () => void (isFocused() && AppState.currentState === 'active' && map.refreshChargers())
    const timer = setInterval(refresh, seconds * 1000)
    return () => clearInterval(timer)
  }, [map, seconds, isFocused])

  // Another page may have found the user's location meanwhile.
  useFocusEffect(useCallback(() => void map.place.rest(), [map]))

  // With a height of 800 and insets of 47 and 34, the lowest stop is 76 + 34 = 110, the highest
  // 800 - 47 - 56 - 12 = 685, and the middle one 110 + 0.4 * 575 = 340. On a height of 600 the
  // minimum of 64 applies, because 9.5% is only 57.
  const lowest = Math.max(64, height * 0.095) + bottom
  const highest = height - top - topBar - 12
  const heights = [lowest, lowest + 0.4 * (highest - lowest), highest]
  // A stop above half counts as half, so the buttons and the camera padding do not follow the
  // panel any higher.
  const covered = heights[Math.min(stop, panelStops.half)]!

  return (
    <View style={styles.page}>
      <PageName text="Mapa" />
      {showsControls && (
        <>
          <View style={[styles.top, {paddingTop: top, height: top + topBar}]}>
            <BackControl on="picture" />
            <PlaceSearchBar map={map} onFound={() => setStop(panelStops.half)} />
          </View>
          <WorldSwitcherBar map={map} top={top + topBar} />
          <MapButton
            icon={locationIcons[map.place.state]}
            label="Ir a mi ubicación"
            onPress={() => goToOwnPlace(map.place)}
            place={{right: 16, bottom: covered + 16}}
          />
          {map.kind === 'gasStation' && (
            <MapButton
              icon="icon_generic_station.png"
              label="Comparar todas las compañías"
              onPress={() => openRoute('/map')}
              place={{right: 16, bottom: covered + 72}}
            />
          )}
          <StationPanel map={map} heights={heights} stop={stop} onStop={setStop} />
        </>
      )}
      <OrvelMap
        camera={map.camera}
        markers={map.markers}
        selected={map.selected}
        isListed={id => map.list.some(({pinCode}) => String(pinCode) === id)}
        ownPosition={map.place.dot}
        padding={{top: showsControls ? top + topBar + worldBar : top, bottom: showsControls ? covered : 0}}
        onMarkerTap={id => {
          // The lookup gives `undefined` when the stations were cleared or replaced after the
          // marker was drawn, and the tap then does nothing.
          const station = map.stationOf(id)
          if (station) openFromMap(map, station)
        }}
        onTouch={() => {
          stopAtTouch.current = stop
          setStop(panelStops.closed)
        }}
        // The first tap closes the panel, and the next one hides the controls.
        onTap={() => stopAtTouch.current === panelStops.closed && setShowsControls(!showsControls)}
        onIdle={map.place.rest}
      />
    </View>
  )
})

/**
 * `onFound` runs before the map receives the place, so that the panel can make room first.
 */
type SearchBarProps = {map: StationsMap; onFound: () => void}

const PlaceSearchBar = observer(function PlaceSearchBar({map, onFound}: SearchBarProps) {
  // `searchedFor` keeps its text after a search is cleared, so it only counts while
  // `place.searched` is set.
  const description = map.place.searched && map.searchedFor
  const search = async () => {
    const place = await askPlace(map.place.here ?? map.place.centre)
    // Going back without a place leaves the panel and an earlier search as they were.
    if (!place) return
    onFound()
    // The map needs its new size first, because it shows the stations in the area above the list.
    await untilDrawn()
    map.search(place)
  }
  return (
    <View style={styles.search}>
      <Tap onPress={search} label={description ?? 'Busca por ciudad o comuna'} style={styles.searchText} reach={0}>
        <Picture name="icon_search.svg" width={20} height={20} />
        <Text numberOfLines={1} style={[bodyTextStyle14(description ? kitNavyText : kitDisabledText), styles.stretch]}>
          {description ?? 'Busca por ciudad o comuna'}
        </Text>
      </Tap>
      {description !== undefined && (
        <Tap onPress={map.place.clearSearch} label="Borrar la búsqueda">
          <Picture name="icon_cancel.svg" width={20} height={20} />
        </Tap>
      )}
    </View>
  )
})

/** Opens a world, or shows an error if this version of the app does not know it. */
function openWorldFromBar(map: StationsMap, code: number) {
  // The world has to be of a kind the app can show and also be in the loaded catalogue. Either one
  // missing leads to the alert.
  const world = worldKindForCode(code) && map.worlds.find(world => world.code === code)
  if (world) return map.openWorld(world)
  return showMapUnavailableAlert('Upps! Lo sentimos', 'No podemos navegar a este mundo')
}

/**
 * The tabs come from the catalogue, so the bar is empty until worlds are loaded. Choosing the
 * current world again changes nothing, because `openWorld` returns early for it.
 */
const WorldSwitcherBar = observer(function WorldSwitcherBar({map, top}: {map: StationsMap; top: number}) {
  return (
    <View style={[styles.worlds, {top}]}>
      <MapTabs
        tabs={map.worlds.map(({code, name}) => ({key: code, label: name}))}
        chosen={map.world?.code}
        onChoose={code => openWorldFromBar(map, code)}
        color={kitButtonBlue}
        margin={16}
      />
    </View>
  )
})

/**
 * The `Record` type makes a new `ButtonLocation` fail to compile until it has an icon.
 */
const locationIcons: Record<ButtonLocation, string> = {
  current: 'icon_default_location.svg',
  outside: 'icon_out_of_location.svg',
  permissionDenied: 'icon_without_permits.svg',
}

/**
 * The two bars lie over the map, and `box-none` lets touches between their controls through to it.
 */
const styles = StyleSheet.create({
  page: {flex: 1, overflow: 'hidden', backgroundColor: kitWhite},
  top: {
    // Comes first in the focus order, but is drawn above the list.
    zIndex: 1,
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingHorizontal: 16,
    pointerEvents: 'box-none',
  },
  search: {
    flex: 1,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 12,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 22,
    backgroundColor: kitWhite,
    boxShadow: mapShadow,
  },
  searchText: {flex: 1, height: 42, flexDirection: 'row', alignItems: 'center', columnGap: 8, paddingHorizontal: 14},
  stretch: {flex: 1},
  worlds: {position: 'absolute', left: 0, right: 0, height: worldBar, paddingTop: 4, pointerEvents: 'box-none'},
})
