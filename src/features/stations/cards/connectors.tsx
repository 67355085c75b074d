/*
 * Turns the states of a station's connectors into icons, colours and a small counter. The icon row
 * and the summary chip take their colours from one table, so a state looks the same in both. The
 * row doesn't list every connector: it first finds the best state at the station and then shows
 * the types that are in it.
 */
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {kitDisabledText, kitNavyText, kitStepBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {mediumTextStyle, mediumTextStyle12} from '@/design/text'
import type {AvailabilitySummary, Charger} from '../data'
import {connectorStatusLabel} from '../data/ordering'
import type {MapConnectorType, MapConnectorStatus} from '@/values/enumerations'

/**
 * An unknown type borrows the type 2 icon, so the lookup has a picture for each value of the type.
 */
const icons: Record<MapConnectorType, string> = {
  ccs2: 'electromobility_connector_ccs2.svg',
  chademo: 'electromobility_connector_chademo.svg',
  gbtAc: 'electromobility_connector_gbt_ac.svg',
  gbtDc: 'electromobility_connector_gbt_dc.svg',
  type1: 'electromobility_connector_type_1.svg',
  type2: 'electromobility_connector_type_2.svg',
  socketType2: 'electromobility_connector_socket_type_2.svg',
  tesla: 'electromobility_connector_tesla.svg',
  unknown: 'electromobility_connector_type_2.svg',
}

export const connectorIconAsset = (type: MapConnectorType) => icons[type]

const colors: Record<MapConnectorStatus, string> = {
  available: '#0FAF8F',
  inUse: kitStepBlue,
  unavailable: kitDisabledText,
  unknown: kitDisabledText,
}

export const availabilityColor = (availability: MapConnectorStatus) => colors[availability]

/** Returns the types of the connectors in the best state. */
function bestAvailabilityTypes(chargers: Charger[]) {
  const connectors = chargers.flatMap(charger => charger.connectors)
  // The order of this list is the ranking. A station whose connectors have none of these states
  // gets no result, and the row stays empty.
  const best = (['available', 'inUse', 'unavailable'] as const).find(state =>
    connectors.some(({status}) => status === state),
  )
  // The set removes repeated types, which also keeps the icons' keys unique. Two available ccs2
  // and one type2 in use give a single ccs2 icon in the colour for available.
  const types = new Set(connectors.filter(({status}) => status === best).map(({type}) => type))
  return best ? {status: best, types: [...types]} : undefined
}

export function ConnectorIconsRow({chargers}: {chargers: Charger[]}) {
  const best = bestAvailabilityTypes(chargers)
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.icons}>
      {best?.types.map(type => (
        <Picture
          key={type}
          name={connectorIconAsset(type)}
          width={20}
          height={20}
          color={availabilityColor(best.status)}
        />
      ))}
    </ScrollView>
  )
}

export function AvailabilitySummaryChip({status, count}: AvailabilitySummary) {
  return (
    <View style={styles.summary}>
      <Text style={mediumTextStyle(kitNavyText)}>{connectorStatusLabel(status)}</Text>
      <View style={[styles.count, {backgroundColor: availabilityColor(status)}]}>
        <Text numberOfLines={1} style={mediumTextStyle12(kitWhite)}>
          {count}
        </Text>
      </View>
    </View>
  )
}

/**
 * The counter's minimum width equals its height and the radius is half of that, so it starts as a
 * circle and widens with longer numbers.
 */
const styles = StyleSheet.create({
  icons: {columnGap: 4, marginTop: 4},
  summary: {flexDirection: 'row', alignItems: 'center', columnGap: 2},
  count: {
    minWidth: 16,
    height: 16,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
  },
})
