/*
 * Draws the sliding panel with the station list, and a white veil that fades in over the map as
 * the panel nears the top. The parent owns `stop` and learns of changes through `onStop`, while
 * `position` is local and follows the movement; together they decide whether the list or the
 * button that opens it is visible. The list shows placeholders until there are stations, then
 * cards in growing batches, or a message if it is empty.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {Outdated} from '@/design/loading/Outdated'
import {kitButtonBlue, kitGreyText, kitWhite} from '@/design/palette'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {SlidingPanel, usePanelList} from '@/design/panels/SlidingPanel'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {untilDrawn} from '@/values/pause'
import {uniqueKeys} from '@/values/repetitions'
import {StationCard} from '../cards/StationCards'
import {NoMatchPanel} from '../filters/controls'
import {ListHeader} from './ListHeader'
import {openFromMap} from './openFromMap'
import type {StationsMap} from './StationsMap'

/** Positions of the panel: only its edge, the lower half, and the whole map. */
export const panelStops = {closed: 0, half: 1, open: 2}

type PanelProps = {
  map: StationsMap
  heights: number[]
  stop: number
  onStop: (stop: number) => void
}

/** Panel with the list of the nearest stations, and the veil that hides the map behind the open panel. */
export const StationPanel = observer(function StationPanel({map, heights, stop, onStop}: PanelProps) {
  /** From 0 to 1, in steps of 0.05. */
  const [position, setPosition] = useState(0)
  // Both conditions are needed: with `stop` alone the list would stay hidden while the panel is
  // dragged up from its edge. The limit of 0.05 is one step of `position`.
  const isClosed = stop === panelStops.closed && position <= 0.05
  // The veil's opacity grows from 0 at position 0.7 to 1 at the top, with 0.5 at 0.85. `onMove`
  // rounds up to twentieths, so that small movements set the same value and cause no render: 0.51
  // becomes 11/20 = 0.55. Subtracting 1e-6 keeps a rounding error from reaching the next step. The
  // closed list is hidden but stays mounted, so it keeps its state.
  return (
    <>
      {position > 0.7 && <View style={[StyleSheet.absoluteFill, styles.veil, {opacity: (position - 0.7) / 0.3}]} />}
      <SlidingPanel
        heights={heights}
        stop={stop}
        onStop={onStop}
        onMove={now => setPosition(Math.ceil(now * 20 - 1e-6) / 20)}
        onHandleTap={stop === panelStops.open ? null : () => onStop(panelStops.open)}
        label="Estaciones"
      >
        {/* Hidden, not removed: a drag may have begun on it, and browsers report no further touches of removed elements. */}
        <Tap onPress={() => onStop(panelStops.half)} style={isClosed ? styles.show : styles.hidden} reach={0}>
          <Text style={mediumTextStyle(kitButtonBlue)}>Mostrar lista</Text>
        </Tap>
        {!isClosed && <ListHeader map={map} />}
        <View style={isClosed ? styles.hidden : styles.stretch}>
          <StationList map={map} />
        </View>
      </SlidingPanel>
    </>
  )
})

const oldStations = 'No pudimos actualizar las estaciones. Los precios pueden haber cambiado.'
const oldChargers = 'No pudimos actualizar los cargadores. Puede que ya no estén libres.'

const StationList = observer(function StationList({map}: {map: StationsMap}) {
  const {kind, list, stations} = map
  const sort = kind && kind !== 'food' ? map.sorts[kind] : undefined
  // For food and an unknown world this is the fuel filter, which then only contributes to the key
  // below.
  const filter = kind === 'electromobility' ? map.evFilter : map.fuelFilter
  // The text changes with the world, the place, the sort order, the fuel or the applied filter,
  // but not when prices or charger states are refreshed. As a string it compares by content,
  // whereas an array would be new at each render.
  const scrolling = usePanelList(
    JSON.stringify([kind, map.place.searched, sort?.chosen, map.fuelTypes.code, filter.criteria()]),
  )
  // Called before the early return, because hooks must run in the same order at each render.
  const count = useGrowing(stations ? list.length : 0)
  // Missing stations mean loading; an empty list goes on to the messages below.
  if (!stations) {
    return (
      <View role="progressbar" aria-label="Cargando" style={styles.list}>
        {[0, 1, 2, 3].map(row => (
          <ShimmerBox key={row} width="100%" height={76} borderRadius={16} margin={{}} />
        ))}
      </View>
    )
  }
  // Built for the whole list, so that the indexes also fit the shorter slice.
  const keys = uniqueKeys(list, ({pinCode, businessCode, name}) => `${pinCode} ${businessCode} ${name}`)
  return (
    <ScrollView {...scrolling} contentContainerStyle={styles.list}>
      <Outdated of={map.catalogue} text={kind === 'electromobility' ? oldChargers : oldStations} />
      {list.slice(0, count).map((station, index) => (
        <StationCard
          key={keys[index]}
          station={station}
          sortedByNearness={sort?.isNearness ?? true}
          onPress={() => openFromMap(map, station)}
        />
      ))}
      {list.length === 0 && kind === 'gasStation' && <NoMatchPanel onClear={map.fuelFilter.clearFuelAdvancedFilter} />}
      {list.length === 0 && kind === 'electromobility' && <NoMatchPanel onClear={map.evFilter.clearEvAdvancedFilter} />}
      {list.length === 0 && kind === 'food' && (
        <Text style={[bodyTextStyle14(kitGreyText), styles.none]}>Sin estaciones...</Text>
      )}
    </ScrollView>
  )
})

const seenAtOnce = 6

/** Returns how many rows to render: first the visible ones, and more after each frame. */
function useGrowing(length: number) {
  const [count, setCount] = useState(seenAtOnce)
  // With 20 stations the count goes 6, 12, 18, 24 and stops. It never shrinks, so a later list
  // starts with as many rows as were reached before.
  useEffect(() => {
    if (count >= length) return
    // The cleanup sets this to false, so a frame that is still awaited changes nothing after
    // unmounting or a new length.
    let isHere = true
    void untilDrawn().then(() => isHere && setCount(count + seenAtOnce))
    return () => void (isHere = false)
  }, [count, length])
  return count
}

const styles = StyleSheet.create({
  veil: {backgroundColor: kitWhite, pointerEvents: 'none'},
  show: {alignItems: 'center', paddingVertical: 8},
  stretch: {flex: 1},
  hidden: {display: 'none'},
  list: {paddingHorizontal: 16, paddingBottom: 24, rowGap: 8},
  none: {textAlign: 'center', marginTop: 24},
})
