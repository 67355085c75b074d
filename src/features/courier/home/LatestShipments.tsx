/*
 * Shows the latest shipments as a row of cards, with a link to the full list. It reads the
 * tracking store and loads nothing itself; the home asks for the load. Loaded shows a shimmer as
 * its placeholder, and an empty list gives a short hint instead of the row.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CardRow} from '@/design/lists/CardRow'
import {Loaded} from '@/design/loading/Loaded'
import {kitButtonBlue, kitDisabledText, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {logSubhomeSelection} from '../courierEvents'
import {openTrackingList} from '../tracking/openTracking'
import {TrackingCard} from '../tracking/TrackingCard'
import {tracking} from '../tracking/TrackingStore'
import {openTrackingByNumber} from './openTrackingByNumber'

const shown = 10

export const LatestShipments = observer(function LatestShipments() {
  const {shipments} = tracking()
  const hasSome = !!shipments.value?.length
  const openAll = () => {
    logSubhomeSelection('Ver todos')
    openTrackingList()
  }
  // Takes the same way as a typed number, so an orderId must also be nine or ten digits to be
  // searched.
  const open = (number: string) => {
    logSubhomeSelection('Ver seguimiento')
    return openTrackingByNumber(number)
  }
  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <Heading size={16}>Seguimientos</Heading>
        <Tap onPress={hasSome ? openAll : null}>
          <Text style={mediumTextStyle(hasSome ? kitButtonBlue : kitDisabledText)}>Ver todos</Text>
        </Tap>
      </View>
      <Loaded of={shipments} placeholder={<ShimmerBox width="100%" height={84} margin={{}} borderRadius={16} />}>
        {known =>
          known.length ? (
            <CardRow style={styles.acrossScreen} contentContainerStyle={styles.row}>
              {known.slice(0, shown).map(shipment => (
                <View key={shipment.orderId} style={styles.card}>
                  <TrackingCard shipment={shipment} onPress={() => open(shipment.orderId)} />
                </View>
              ))}
            </CardRow>
          ) : (
            <View style={styles.none}>
              <Picture name="icon_order_list_grey.svg" size={40} />
              <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
                Aquí se mostrarán tus últimos seguimientos
              </Text>
            </View>
          )
        }
      </Loaded>
    </View>
  )
})

/**
 * The margin of -24 in acrossScreen widens the row on both sides, and the padding of 24 in row
 * makes up for it. The first card thus lines up with the heading, while scrolled cards run on past
 * it.
 */
const styles = StyleSheet.create({
  section: {rowGap: 12},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  acrossScreen: {flexGrow: 0, marginHorizontal: -24},
  row: {paddingHorizontal: 24, columnGap: 12},
  card: {width: 310},
  none: {alignItems: 'center', rowGap: 8, paddingVertical: 16},
  text: {textAlign: 'center'},
})
