import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useMemo, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {MapCamera} from '../../../design/map/MapCamera'
import {OwnPlace} from '../../../design/map/OwnPlace'
import {goToOwnPlace} from '../../../design/map/goToOwnPlace'
import {OrvelMap} from '../../../design/map/OrvelMap'
import {PageName} from '../../../design/notices/PageName'
import {closeRoute} from '../../../design/navigation'
import {kitBlue, kitGreen, kitGreyText, kitWhite} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {ask} from '../../../design/questions'
import {useScreenSize} from '../../../design/screen'
import {Sheet} from '../../../design/Sheet'
import {Tap} from '../../../design/Tap'
import {bodyTextStyle14, bodyTextStyle16, titleTextStyle16} from '../../../design/text'
import {showWaiting} from '../../../design/waiting'
import {santiago, type Place} from '../../../platform/position'
import {distanceKm, formatDistanceKm} from '../../../values/distance'
import {OpenWithControl} from '../../stations'
import {fetchRedemptionPlaces, type RedemptionPlace} from './placesApi'

const wholeCity = 12

/** The places where a product of the catalogue can be had. */
export const PlacesMapScreen = observer(function PlacesMapScreen({route}: {route: {params: {services: string[]}}}) {
  const {services} = route.params
  const {top = 0} = useContext(SafeAreaInsetsContext) ?? {}
  const {height} = useScreenSize()
  const [camera] = useState(() => new MapCamera(santiago, wholeCity))
  const [place] = useState(
    () => new OwnPlace(camera, {show: at => camera.moveTo(at, wholeCity), goesAlong: () => false}),
  )
  const [places, setPlaces] = useState<RedemptionPlace[]>([])

  useEffect(() => {
    const stopWaiting = showWaiting()
    void Promise.all([place.locate(), fetchRedemptionPlaces(services).then(setPlaces)]).finally(stopWaiting)
    return () => {
      stopWaiting()
      place.leave()
    }
  }, [place, services])

  const markers = useMemo(
    () =>
      places.map(({id, latitude, longitude, address, brand}) => ({
        id,
        latitude,
        longitude,
        picture: `lib/assets/marker_${brand}.png`,
        label: address,
      })),
    [places],
  )
  const openPlace = (id: string) => {
    const tapped = places.find(candidate => candidate.id === id)
    if (tapped) ask(answer => <PromotionPlaceCard place={tapped} from={place.here} onClose={answer} />, 'sheet')
  }
  return (
    <View style={styles.screen}>
      <PageName text="Mapa" />
      <OrvelMap camera={camera} markers={markers} ownPosition={place.dot} onIdle={place.rest} onMarkerTap={openPlace} />
      <View style={[styles.back, {top: top + 10}]}>
        <Tap onPress={closeRoute} style={styles.chip}>
          <View style={styles.arrow}>
            <Picture name="lib/assets/svg/back_arrow.svg" width={16} height={16} color={kitWhite} />
          </View>
          <Text style={bodyTextStyle16(kitWhite)}>Volver</Text>
        </Tap>
      </View>
      <View style={[styles.locate, {bottom: height * 0.38}]}>
        <Tap onPress={() => goToOwnPlace(place)} label="Ir a mi ubicación">
          <Picture name="lib/assets/goToMyLocationInactive.png" width={48} height={48} />
        </Tap>
      </View>
    </View>
  )
})

type PromotionPlaceCardProps = {place: RedemptionPlace; from?: Place; onClose: () => void}

function PromotionPlaceCard({place, from, onClose}: PromotionPlaceCardProps) {
  return (
    <Sheet onClose={onClose} hasHandle label={place.address} style={styles.card}>
      {from && (
        <Text style={titleTextStyle16(kitBlue)}>{formatDistanceKm(distanceKm(from, place))} km de distancia</Text>
      )}
      <Text style={bodyTextStyle14(kitGreyText)}>{place.address}</Text>
      <OpenWithControl latitude={place.latitude} longitude={place.longitude} destination={place.address} />
    </Sheet>
  )
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  back: {position: 'absolute', left: 10},
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    padding: 8,
    paddingRight: 16,
    borderRadius: 12,
    backgroundColor: kitBlue,
  },
  arrow: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: kitGreen,
    borderRadius: 8,
  },
  locate: {position: 'absolute', right: 12},
  card: {padding: 24, rowGap: 8},
})
