import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Loaded} from '@/design/loading/Loaded'
import {useFresh} from '@/design/loading/useLoadable'
import {openRoute} from '@/design/navigation'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle, mediumTextStyle12, subtitleTextStyle} from '@/design/text'
import {distanceText} from '@/values/distance'
import {mallIconForCode, SectionTitle} from '../parkingParts'
import {logHomeTap} from '../parkingEvents'
import {parkingMap} from './ParkingMap'

export const AvailableParkingsSection = observer(function AvailableParkingsSection() {
  const {known, place} = parkingMap()
  // void makes the effect return undefined; React would take another returned value for a clean-up
  // function.
  useEffect(() => void place.recall(), [place])
  useFresh(known.load)
  // The station must be the exact name of a car park, because the map screen looks it up with ===.
  const open = (control: string, station?: string) => {
    logHomeTap(control)
    openRoute('/estacionamiento/mapa', station ? {station} : undefined)
  }
  return (
    <View style={styles.section}>
      <SectionTitle
        title="Estacionamientos disponibles"
        end={
          <Tap role="link" onPress={() => open('Ver Todos')}>
            <Text style={mediumTextStyle(kitBlue)}>Ver todos</Text>
          </Tap>
        }
      />
      <Loaded of={known}>{() => <NearestCarPark onPress={name => open('Estacionamiento Mas Cercano', name)} />}</Loaded>
    </View>
  )
})

const NearestCarPark = observer(function NearestCarPark({onPress}: {onPress: (name: string) => void}) {
  const {carParks, place} = parkingMap()
  // The store sorts by distance, so the first item is the nearest.
  const [nearest] = carParks
  // With no car parks the section keeps only its title row.
  if (!nearest) return null
  // Until the user's place is known, km counts from the centre of Santiago, so the card leaves the
  // distance out.
  const {name, address, mallCode, km} = nearest
  return (
    <Tap onPress={() => onPress(name)} reach={0} style={styles.card}>
      <View style={styles.map}>
        <Picture name="map.svg" width="100%" height="100%" fit="cover" />
      </View>
      <View style={styles.line}>
        <Picture name={mallIconForCode(mallCode)} width={32} height={32} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={mediumTextStyle12(kitGreyText)}>
            Estacionamiento más cercano:
          </Text>
          <Text numberOfLines={1} style={subtitleTextStyle({color: kitNavyText})}>
            {name}
          </Text>
          <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
            {address}
          </Text>
        </View>
        {place.isKnown && <Text style={mediumTextStyle(kitBlue)}>{distanceText(km)}</Text>}
      </View>
    </Tap>
  )
})

/**
 * The picture's box keeps its proportions: 327 wide gives 106 high.
 */
const styles = StyleSheet.create({
  section: {rowGap: 12},
  card: {borderWidth: 1, borderColor: kitCardBorder, borderRadius: 16, overflow: 'hidden'},
  map: {aspectRatio: 327 / 106},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 12, padding: 16},
  texts: {flex: 1, rowGap: 2},
})
