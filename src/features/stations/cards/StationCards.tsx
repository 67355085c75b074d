/*
 * Draws one station of any world as a card in a list: tags on top, then the brand, a summary and a
 * column on the right. The station's world picks the parts: charging stations get connector icons
 * and availability, fuel stations get a price beside the distance, and the rest show only the
 * distance. A station out of service is faded, greyed and can't be tapped.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {hairline, kitDisabledText, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {distanceText} from '@/values/distance'
import {pesos} from '@/values/thousands'
import {ownCompany, petrobras, type AnyStation, type ElectroStationRecord, type FuelStationRecord} from '../data'
import {isClosedNow} from '../data/openingHours'
import {AvailabilitySummaryChip, ConnectorIconsRow} from './connectors'
import {OutOfServiceTag, StationSummary, TagChip} from './summary'

const brands: Record<number, string> = {
  [ownCompany]: 'icon_orvel.png',
  [petrobras]: 'icon_petrobras.png',
  3: 'icon_shell.png',
  4: 'icon_aramco.png',
  84: 'icon_enex.png',
}

const generic = 'icon_generic_station.png'

/**
 * The default for a missing company depends on the world, which works because world is
 * destructured before it: 0 for a charging station, ownCompany for the others.
 */
function brandIcon({world, company = world === 'electromobility' ? 0 : ownCompany}: AnyStation) {
  if (world === 'food') return 'icon_tindra.svg'
  // A charging station of petrobras gets the generic picture although the table has an icon for
  // that company. So does any company that the table lacks, while for example 84 gives
  // icon_enex.png.
  return world === 'electromobility' && company === petrobras ? generic : (brands[company] ?? generic)
}

/** Returns whether the card shows that the station is closed. Only cards of charging stations do. */
const isClosed = ({world, schedule}: AnyStation) => world === 'electromobility' && isClosedNow(schedule)

type CardProps = {
  station: AnyStation
  /** The distance comes before the price, as the list is sorted by it. */
  sortedByNearness: boolean
  /**
   * Not called for a station out of service. A charging station that is merely closed can still be
   * tapped.
   */
  onPress: () => unknown
}

/**
 * Being out of service outranks the other tags: neither the closing hours nor the orientation is
 * shown beside it. An orientation needs both its value and its name to appear.
 */
export function StationCard({station, sortedByNearness, onPress}: CardProps) {
  const {outOfService, orientation, orientationName, name, address, services} = station
  return (
    <Tap
      onPress={outOfService ? undefined : onPress}
      reach={0}
      style={[styles.card, outOfService && (station.world === 'electromobility' ? styles.offCharger : styles.off)]}
    >
      <Tags>
        {outOfService && <OutOfServiceTag />}
        {!outOfService && isClosed(station) && <TagChip text="Fuera de horario" />}
        {!outOfService && !!orientation && !!orientationName && <TagChip text={orientationName} icon="direction.svg" />}
      </Tags>
      <View style={styles.row}>
        <View style={styles.brand}>
          <Picture name={brandIcon(station)} width={36} height={36} />
          {station.isFavorite && (
            <View style={styles.favourite}>
              <Picture name="icon_item_favorite.svg" width={14} height={14} label="Favorita" />
            </View>
          )}
        </View>
        {station.world === 'electromobility' ? (
          <ElectroSummary station={station} />
        ) : (
          <StationSummary title={name} subtitle={address} disabled={outOfService} services={services} />
        )}
        {station.world === 'gasStation' ? (
          <FuelPriceDistanceColumn station={station} sortedByNearness={sortedByNearness} />
        ) : (
          <Distance station={station} />
        )}
      </View>
    </Tap>
  )
}

function Tags({children}: {children: ReactNode[]}) {
  // The children are an array whose conditional entries are false when they don't apply. If none
  // applies, nothing is rendered, as an empty view would still take up the card's row gap. There
  // must be at least two children, because React doesn't wrap a single one in an array.
  return children.some(Boolean) ? <View style={styles.tags}>{children}</View> : null
}

function ElectroSummary({station: {name, address, chargers}}: {station: ElectroStationRecord}) {
  return (
    <View style={styles.stretch}>
      <Text numberOfLines={1} style={mediumTextStyle(kitNavyText)}>
        {name}
      </Text>
      <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
        {address}
      </Text>
      {chargers.length > 0 && <ConnectorIconsRow chargers={chargers} />}
    </View>
  )
}

function Distance({station}: {station: AnyStation}) {
  // Only charging stations have an availability. Without one, or with the status 'unknown', the
  // distance stands alone in the larger style; otherwise it moves below the availability chip in
  // small grey text.
  const availability = station.world === 'electromobility' ? station.availability : undefined
  const distance = distanceText(station.distance)
  if (!availability || availability.status === 'unknown') {
    const color = station.outOfService ? kitDisabledText : kitNavyText
    return <Text style={mediumTextStyle(color)}>{distance}</Text>
  }
  return (
    <View style={styles.end}>
      <AvailabilitySummaryChip {...availability} />
      <Text style={captionTextStyle12(kitGreyText)}>{distance}</Text>
    </View>
  )
}

type ColumnProps = {station: FuelStationRecord; sortedByNearness: boolean}

function FuelPriceDistanceColumn({station, sortedByNearness}: ColumnProps) {
  const {productPrices, outOfService} = station
  const distance = distanceText(station.distance)
  // Only the first of the product prices is shown. A missing price and a price of 0 both become an
  // empty text.
  const price = productPrices[0] ? pesos(productPrices[0]) : ''
  // The empty text is filtered out after ordering, so the remaining value moves up to the
  // prominent line. Sorted by price but without one, ['', distance] becomes [distance], and no
  // second line is drawn.
  const [first, second] = (sortedByNearness ? [distance, price] : [price, distance]).filter(Boolean)
  return (
    <View style={styles.end}>
      <Text style={subtitleTextStyle({color: outOfService ? kitDisabledText : kitNavyText})}>{first}</Text>
      {!!second && <Text style={captionTextStyle12(outOfService ? kitDisabledText : kitGreyText)}>{second}</Text>}
    </View>
  )
}

/**
 * The tags' left margin of 48 is the brand picture's width of 36 plus the row's gap of 12, which
 * lines them up with the station's name.
 */
const styles = StyleSheet.create({
  card: {rowGap: 6, padding: 12, borderWidth: 1, borderColor: hairline, borderRadius: 16},
  off: {opacity: 0.5},
  offCharger: {opacity: 0.6},
  tags: {flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginLeft: 48},
  row: {flexDirection: 'row', columnGap: 12},
  brand: {alignSelf: 'flex-start'},
  favourite: {position: 'absolute', right: -4, bottom: -2},
  stretch: {flex: 1},
  end: {alignItems: 'flex-end', rowGap: 2},
})
