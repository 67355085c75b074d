/*
 * Shows the map on phones with `react-native-maps`, driven by the same camera and props as the
 * browser's map. The surface measures itself first, then renders the map, and connects it to the
 * camera once it is ready. Each finished move goes through `rest`, which updates the camera and
 * the state from which the markers are chosen. The camera counts in zoom levels and the phone's
 * map in degrees, so `regionAt` and `viewOf` convert between them.
 */
import {memo, useEffect, useMemo, useRef, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import PhoneMap, {Marker, UrlTile, type Region} from 'react-native-maps'
import {setting} from '@/platform/settings'
import {Picture} from '../Picture'
import {kitToastNavy, kitWhite} from '../palette'
import {appTextStyle} from '../text'
import {groupMargin, markersInSight, type DrawnMarker} from './groups'
import type {MapProps, VisibleMapArea, Place} from './mapProps'

/** Does nothing: only the browser's map has a library to evaluate. */
export const wakeLibrary = () => {}

const moveMs = 400
/** The local back end's tiles are SVG, which the phones' map can't show. */
const tiles = setting('MAP_TILES_URL').replace(/^\/.*/, '')
/**
 * Fills in the sides that `padding` leaves out, so that the sums below don't give `NaN`.
 */
const noEdges = {top: 0, right: 0, bottom: 0, left: 0}

export function MapSurface(props: MapProps) {
  const {camera, padding, ownPosition, selected, onIdle, onMarkerTap, onMoveStart, onTap, onTouch} = props
  const map = useRef<PhoneMap>(null)
  const [isReady, setIsReady] = useState(false)
  // The width is 0 until the first layout. The map waits for it, because `regionAt` divides by the
  // uncovered width.
  const [{width, height}, setSize] = useState({width: 0, height: 0})
  // Starts with the view that an earlier map may have left in the camera, so markers don't have to
  // wait for the first move to end.
  const [view, setView] = useState(camera.view)
  const edges = {...noEdges, ...padding}
  const [across, down] = [width - edges.left - edges.right, height - edges.top - edges.bottom]

  const regionAt = (centre: Place, zoom: number): Region => {
    // The whole world is 256 · 2^zoom points wide. At zoom 15, an uncovered width of 360 shows 360
    // · 360 / (256 · 32,768) ≈ 0.01545 degrees.
    const longitudeDelta = (360 * across) / (256 * 2 ** zoom)
    // The Mercator projection stretches the map away from the equator, so a point covers fewer
    // degrees of latitude there. At 60° the cosine halves the value.
    const latitudeDelta = ((longitudeDelta * down) / across) * Math.cos((centre.latitude * Math.PI) / 180)
    return {...centre, latitudeDelta, longitudeDelta}
  }
  // Reverses `regionAt`: a width of 360 and 0.01545 degrees give zoom 15 again.
  const viewOf = ({latitude, longitude, latitudeDelta, longitudeDelta}: Region): VisibleMapArea => ({
    centre: {latitude, longitude},
    zoom: Math.log2((360 * across) / (256 * longitudeDelta)),
    bounds: {
      north: latitude + latitudeDelta / 2,
      south: latitude - latitudeDelta / 2,
      east: longitude + longitudeDelta / 2,
      west: longitude - longitudeDelta / 2,
    },
  })
  const rest = (region: Region) => {
    const now = viewOf(region)
    // The camera comes first, so that `onIdle` and the next render already find the new view and
    // no running move.
    camera.rest(now)
    setView(now)
    onIdle?.(now)
  }

  // Has no dependency list on purpose: the driver uses `regionAt`, which depends on the size and
  // padding of the current render. Moves requested before the map is ready wait in the camera, and
  // `obey` hands over the last one.
  useEffect(() => {
    if (!isReady) return
    return camera.obey(move => {
      if ('centre' in move) return map.current?.animateToRegion(regionAt(move.centre, move.zoom), moveMs)
      const {margin} = move
      // Only the margin is needed here, since the map gets the panels' edges as `mapPadding`.
      map.current?.fitToCoordinates(move.around, {
        edgePadding: {top: margin, right: margin, bottom: margin, left: margin},
      })
    })
  })

  const tap = ({id, members}: DrawnMarker) => {
    if (members) camera.fit(members, groupMargin(members.length, height))
    else onMarkerTap?.(id)
  }
  const {start, startZoom} = camera
  return (
    <View
      style={StyleSheet.absoluteFill}
      onLayout={({nativeEvent}) => setSize(nativeEvent.layout)}
      onTouchStart={onTouch}
    >
      {width > 0 && (
        <PhoneMap
          ref={map}
          style={StyleSheet.absoluteFill}
          initialRegion={regionAt(camera.view?.centre ?? start, camera.view?.zoom ?? startZoom)}
          mapPadding={edges}
          mapType={tiles ? 'none' : 'standard'}
          minZoomLevel={3}
          maxZoomLevel={19}
          rotateEnabled={false}
          pitchEnabled={false}
          toolbarEnabled={false}
          showsPointsOfInterests={false}
          onMapReady={() => setIsReady(true)}
          onRegionChangeStart={onMoveStart && (() => onMoveStart())}
          onRegionChangeComplete={rest}
          onPress={({nativeEvent}) => {
            // The map may report a tap on a marker here as well; the marker's own `onPress` deals
            // with that.
            if (nativeEvent.action !== 'marker-press') onTap?.(nativeEvent.coordinate)
          }}
        >
          {tiles ? <UrlTile urlTemplate={tiles} maximumZ={19} /> : null}
          {ownPosition && (
            <MarkerOnPhone
              marker={{...ownPosition, id: 'me', picture: 'marker_me.png', size: 28, isCentred: true}}
              isSelected={false}
            />
          )}
          {view &&
            markersInSight(props, view).map(marker => (
              <MarkerOnPhone
                key={`${marker.id} ${marker.picture} ${marker.badge?.text} ${marker.badge?.color} ${marker.id === selected}`}
                marker={marker}
                isSelected={marker.id === selected}
                onTap={marker.isOff ? undefined : tap}
              />
            ))}
        </PhoneMap>
      )}
    </View>
  )
}

type MarkerProps = {marker: DrawnMarker; isSelected: boolean; onTap?: (marker: DrawnMarker) => void}

/**
 * The comparison at the end leaves out `onTap`, which `MapSurface` creates at each render and
 * which would otherwise render all markers each time. A marker keeps the handler from its own last
 * render.
 */
const MarkerOnPhone = memo(
  function MarkerOnPhone({marker, isSelected, onTap}: MarkerProps) {
    const {latitude, longitude, picture, size = 40, isCentred, members, badge, label} = marker
    const width = isSelected ? size * 1.25 : size
    // While `tracksViewChanges` is on, the marker is rendered again in every frame.
    const [isDrawn, setIsDrawn] = useState(false)
    // Gives the picture a second to appear before tracking stops. Later changes of the look would
    // not show, so `MapSurface` puts picture, badge and selection into the key: a change mounts a
    // new marker, which tracks again.
    useEffect(() => {
      const timer = setTimeout(() => setIsDrawn(true), 1000)
      return () => clearTimeout(timer)
    }, [])
    // Stays the same object until the place changes, so a new render doesn't pass a new coordinate
    // to the map.
    const coordinate = useMemo(() => ({latitude, longitude}), [latitude, longitude])
    // Google's map places the marker by `anchor`, in fractions of its size, and Apple's by
    // `centerOffset`, in points. At a width of 40 the latter lifts the marker by 20, which puts
    // the lower edge of a square picture on the place.
    return (
      <Marker
        coordinate={coordinate}
        anchor={{x: 0.5, y: isCentred ? 0.5 : 1}}
        centerOffset={isCentred ? undefined : {x: 0, y: -width / 2}}
        tracksViewChanges={!isDrawn}
        stopPropagation
        zIndex={isSelected ? 2 : onTap ? 1 : 0}
        accessibilityLabel={members ? `${members.length} lugares` : label}
        onPress={onTap && (() => onTap(marker))}
      >
        {members ? (
          <View style={styles.group}>
            <Text style={appTextStyle(kitWhite, 500, 16)}>{members.length}</Text>
          </View>
        ) : (
          <View style={badge && styles.withBadge}>
            <Picture name={picture} width={width} />
            {badge && (
              <View style={[styles.badge, {backgroundColor: badge.color}]}>
                <Text style={appTextStyle(kitWhite, 500, 10)}>{badge.text}</Text>
              </View>
            )}
          </View>
        )}
      </Marker>
    )
  },
  (before, after) => before.marker === after.marker && before.isSelected === after.isSelected,
)

/**
 * The padding in `withBadge` makes room for the badge inside the marker's own view. Of its 18
 * points, 12 overlap the picture.
 */
const styles = StyleSheet.create({
  group: {
    width: 44,
    height: 44,
    borderRadius: 22,
    borderWidth: 7,
    borderColor: '#242A4280',
    backgroundColor: kitToastNavy,
    alignItems: 'center',
    justifyContent: 'center',
  },
  withBadge: {paddingTop: 6, paddingHorizontal: 6},
  badge: {
    position: 'absolute',
    top: 0,
    right: 0,
    minWidth: 18,
    height: 18,
    borderRadius: 9,
    borderWidth: 2,
    borderColor: kitWhite,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
