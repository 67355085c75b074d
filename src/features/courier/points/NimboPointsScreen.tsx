/*
 * Draws a full-screen map of parcel points with a sliding panel that lists the nearest ones. One
 * `PointsMap` holds the service filter, the searched place and the chosen point, and map, header
 * and list all read from it, so a change made in one shows in the others. Taps on a card and on a
 * marker both end in `choose`, which lowers the panel, selects the point and opens its sheet. The
 * panel's stop is the only state kept outside that object.
 */
import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useState} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {BackControl} from '@/design/controls/BackControl'
import {goToOwnPlace} from '@/design/map/goToOwnPlace'
import {MapButton} from '@/design/map/MapButton'
import {OrvelMap} from '@/design/map/OrvelMap'
import {Loaded} from '@/design/loading/Loaded'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitBlue, kitGreyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {useScreenSize} from '@/design/screen'
import {SlidingPanel, usePanelList} from '@/design/panels/SlidingPanel'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle12} from '@/design/text'
import {showWheelPicker} from '@/design/fields/WheelPicker'
import {askDestinationPlace} from '../places/askDestinationPlace'
import {serviceFilters, thinning, type NimboPoint} from './nimboPoint'
import {NimboPointCard, ServiceBadges} from './NimboPointCard'
import {PointsMap, searchedMarker} from './PointsMap'
import {showPointDetail} from './showPointDetail'

/** Points for parcels on a map, and the nearest ones in a list. */
export const NimboPointsScreen = observer(function NimboPointsScreen() {
  // The initializer function runs once per mount, so re-renders keep the same map with its camera
  // and loaded points.
  const [map] = useState(() => new PointsMap())
  const [stop, setStop] = useState(0)
  const {height} = useScreenSize()
  const {top, bottom} = useContext(SafeAreaInsetsContext) ?? {top: 0, bottom: 0}
  // `leave` can be handed over as the cleanup without a wrapper because `PointsMap` binds its
  // methods automatically.
  useEffect(() => {
    void map.start()
    return map.leave
  }, [map])

  // The panel's low and high stop. With a height of 800 and insets of 40 and 20 they are 340 and
  // 684. The low one also places the location button and pads the map, so these move together when
  // it changes.
  const heights = [height * 0.4 + bottom, (height - top) * 0.9]
  // The panel goes down first, so that the map is in view when the selection takes effect. The
  // sheet gets the service chosen at this moment, and its distance is measured from `place.here`,
  // not from the centre, which the selection has just changed.
  const choose = async (point: NimboPoint) => {
    setStop(0)
    map.select(point)
    await showPointDetail(point, map.place.here, map.service)
  }
  // Without an answer the current search and selection stay as they are.
  const search = async () => {
    const place = await askDestinationPlace('nimboPoint')
    if (place) map.search(place)
  }
  return (
    <View style={styles.page}>
      <BackControl on="picture" place={{left: 16, top: top + 15}} />
      <MapButton icon="search.svg" label="Buscar un lugar" onPress={search} place={{right: 16, top: top + 15}} />
      <MapButton
        icon="icon_default_location.svg"
        label="Ir a mi ubicación"
        onPress={() => goToOwnPlace(map.place)}
        place={{right: 16, bottom: heights[0]! + 16}}
      />
      <SlidingPanel
        heights={heights}
        stop={stop}
        onStop={setStop}
        label="Puntos Nimbo Express"
        header={<PanelHeader map={map} />}
      >
        <PointsList map={map} onChoose={choose} onSearch={search} />
      </SlidingPanel>
      <OrvelMap
        camera={map.camera}
        markers={map.markers}
        thinning={thinning}
        selected={map.selected?.id}
        apart={map.searched}
        isListed={id => map.nearest.some(point => point.id === id)}
        ownPosition={map.place.dot}
        padding={{top: top + 56, bottom: heights[0]}}
        onIdle={map.place.rest}
        onMarkerTap={id => {
          // The searched place is no point, so a tap on its marker only centres the map. Other ids
          // are looked up among all points, not just the listed ones, because markers have no
          // distance limit.
          if (id === searchedMarker.id) map.camera.centre(map.place.centre)
          const point = map.points?.find(candidate => candidate.id === id)
          if (point) void choose(point)
        }}
        onTouch={() => setStop(0)}
      />
    </View>
  )
})

/**
 * An observer of its own, so that a new service or count renders the header without relying on the
 * screen to render again.
 */
const PanelHeader = observer(function PanelHeader({map}: {map: PointsMap}) {
  const {nearest, service, chooseService} = map
  const choose = () =>
    showWheelPicker({
      label: 'Servicio',
      data: serviceFilters.map(({name}) => ({value: name})),
      selecteds: [serviceFilters.findIndex(({code}) => code === service)],
      height: 243,
      itemExtent: 48,
      cancelText: '',
      confirmText: 'Listo',
      // The row can index `serviceFilters` directly because `data` is mapped from it in the same
      // order: row 2 is "Retiro" and gives code 24. Sorting or filtering `data` would break this.
      onTurn: (_, row) => chooseService(serviceFilters[row]!.code),
    })
  // The count is that of the list, so it includes a chosen point from farther away and reaches 11
  // at most: ten near ones and the chosen one. At zero it is left out.
  return (
    <View style={styles.header}>
      <View style={styles.line}>
        <Heading size={16}>Puntos Nimbo Express</Heading>
        {nearest.length > 0 && (
          <Text style={captionTextStyle12(kitGreyText)}>
            {nearest.length === 1 ? '1 cercana' : `${nearest.length} cercanas`}
          </Text>
        )}
      </View>
      <Tap onPress={choose} style={styles.filter}>
        <Text style={captionTextStyle12(kitGreyText)}>Ver por:</Text>
        <Text style={mediumTextStyle12(kitBlue)}>{serviceFilters.find(({code}) => code === service)?.name}</Text>
        <Picture name="icon_navegation_filter.svg" size={16} />
      </Tap>
    </View>
  )
})

/**
 * The callbacks return `unknown`, so async functions fit, and the list doesn't wait for them.
 */
type PointsListProps = {map: PointsMap; onChoose: (point: NimboPoint) => unknown; onSearch: () => unknown}

const PointsList = observer(function PointsList({map, onChoose, onSearch}: PointsListProps) {
  const {points, nearest, selected, service, catalogue, place} = map
  // The key is a string, so equal values give equal keys on each render; before a search it is
  // `[0,null]`. The hook has to stay above the early return, since hooks must run on every render.
  const scrolling = usePanelList(JSON.stringify([service, place.searched]))
  // `undefined` means not read yet, so the catalogue's loading state is shown. An empty array is a
  // known result and goes on to the message below.
  if (!points) return <Loaded of={catalogue}>{() => null}</Loaded>
  // The message with the search button also appears when points exist but none with the wanted
  // service rounds to 10 km or less.
  return (
    <ScrollView {...scrolling} contentContainerStyle={styles.list}>
      {nearest.map(point => (
        <NimboPointCard
          key={point.id}
          point={point}
          km={place.kmTo(point)}
          isSelected={point.id === selected?.id}
          onPress={() => onChoose(point)}
        >
          <ServiceBadges services={point.services} service={service} />
        </NimboPointCard>
      ))}
      {!nearest.length && (
        <View style={styles.none}>
          <Picture name="icon_map_nimbo_point.svg" height={96} />
          <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
            No encontramos Puntos Nimbo Express habilitados en esta zona.
          </Text>
          <OrvelButton label="Buscar un Punto" wide onPressed={onSearch} />
        </View>
      )}
    </ScrollView>
  )
})

const styles = StyleSheet.create({
  page: {flex: 1, overflow: 'hidden', backgroundColor: kitWhite},
  header: {rowGap: 12, paddingHorizontal: 16, paddingBottom: 12},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  filter: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 6,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 16,
    backgroundColor: kitBannerBlue,
  },
  list: {rowGap: 8, paddingHorizontal: 16, paddingBottom: 24},
  none: {alignItems: 'center', rowGap: 12, paddingTop: 8},
  centred: {textAlign: 'center'},
})
