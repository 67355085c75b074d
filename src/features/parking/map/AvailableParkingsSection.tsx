import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '../../../design/navigation'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Tap} from '../../../design/Tap'
import {captionTextStyle12, mediumTextStyle, mediumTextStyle12, subtitleTextStyle} from '../../../design/text'
import {formatDistanceKm} from '../../../values/distance'
import {mallIconForCode, SectionTitle} from '../parkingParts'
import {logHomeTap} from '../payment/chooseParkingPaymentMethod'
import {parkingMap} from './ParkingMap'

export const AvailableParkingsSection = observer(function AvailableParkingsSection() {
  const {carParks, place, load} = parkingMap()
  useEffect(() => void load(), [load])
  const [nearest] = carParks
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
      <Tap onPress={() => open('Estacionamiento Mas Cercano', nearest?.name)} reach={0} style={styles.card}>
        <View style={styles.map}>
          <Picture name="map.svg" width="100%" height="100%" fit="cover" />
        </View>
        <View style={styles.line}>
          <Picture name={mallIconForCode(nearest?.mallCode ?? '')} width={32} height={32} />
          <View style={styles.texts}>
            <Text numberOfLines={1} style={mediumTextStyle12(kitGreyText)}>
              Estacionamiento más cercano:
            </Text>
            <Text numberOfLines={1} style={subtitleTextStyle({color: kitNavyText})}>
              {nearest?.name}
            </Text>
            <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
              {nearest?.address}
            </Text>
          </View>
          {nearest && place.isKnown && <Text style={mediumTextStyle(kitBlue)}>{formatDistanceKm(nearest.km)} km</Text>}
        </View>
      </Tap>
    </View>
  )
})

const styles = StyleSheet.create({
  section: {rowGap: 12},
  card: {borderWidth: 1, borderColor: kitCardBorder, borderRadius: 16, overflow: 'hidden'},
  map: {aspectRatio: 327 / 106},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 12, padding: 16},
  texts: {flex: 1, rowGap: 2},
})
