import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {Outdated} from '@/design/loading/Outdated'
import {kitButtonBlue, kitGreyText} from '@/design/palette'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {SlidingPanel, usePanelList} from '@/design/panels/SlidingPanel'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {untilDrawn} from '@/values/pause'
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

/** Panel with the list of the nearest stations. */
export const StationPanel = observer(function StationPanel({map, heights, stop, onStop}: PanelProps) {
  const isClosed = stop === panelStops.closed
  return (
    <SlidingPanel
      heights={heights}
      stop={stop}
      onStop={onStop}
      onHandleTap={stop === panelStops.open ? null : () => onStop(panelStops.open)}
      label="Estaciones"
    >
      {isClosed ? (
        <Tap onPress={() => onStop(panelStops.half)} style={styles.show} reach={0}>
          <Text style={mediumTextStyle(kitButtonBlue)}>Mostrar lista</Text>
        </Tap>
      ) : (
        <ListHeader map={map} />
      )}
      <View aria-hidden={isClosed} style={[styles.stretch, isClosed && styles.hidden]}>
        <StationList map={map} />
      </View>
    </SlidingPanel>
  )
})

const oldStations = 'No pudimos actualizar las estaciones. Los precios pueden haber cambiado.'
const oldChargers = 'No pudimos actualizar los cargadores. Puede que ya no estén libres.'

const StationList = observer(function StationList({map}: {map: StationsMap}) {
  const scrolling = usePanelList()
  const {kind, list, stations} = map
  const count = useGrowing(stations ? list.length : 0)
  if (!stations) {
    return (
      <View role="progressbar" aria-label="Cargando" style={styles.list}>
        {[0, 1, 2, 3].map(row => (
          <ShimmerBox key={row} width="100%" height={76} borderRadius={16} margin={{}} />
        ))}
      </View>
    )
  }
  const sort = kind && kind !== 'food' ? map.sorts[kind] : undefined
  return (
    // A new key scrolls the list of another world or place to its top.
    <ScrollView
      key={`${kind} ${map.searchedFor} ${!!map.place.searched}`}
      {...scrolling}
      contentContainerStyle={styles.list}
    >
      <Outdated of={map.catalogue} text={kind === 'electromobility' ? oldChargers : oldStations} />
      {list.slice(0, count).map(station => (
        <StationCard
          key={`${station.pinCode} ${station.businessCode} ${station.name}`}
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
  useEffect(() => {
    if (count >= length) return
    let isHere = true
    void untilDrawn().then(() => isHere && setCount(count + seenAtOnce))
    return () => void (isHere = false)
  }, [count, length])
  return count
}

const styles = StyleSheet.create({
  show: {alignItems: 'center', paddingVertical: 8},
  stretch: {flex: 1},
  hidden: {opacity: 0},
  list: {paddingHorizontal: 16, paddingBottom: 24, rowGap: 8},
  none: {textAlign: 'center', marginTop: 24},
})
