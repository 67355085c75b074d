/*
 * Shows the places where the given services can be redeemed as markers on a map. The camera and
 * the user's location are created once per screen: the location object moves the camera and also
 * gives the card its distance. Loaded places become markers; a tap hands back the id of a marker,
 * by which openPlace finds the place and opens its card in a sheet.
 */
import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useMemo, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Outdated} from '@/design/loading/Outdated'
import {useLoadable} from '@/design/loading/useLoadable'
import {MapCamera} from '@/design/map/MapCamera'
import {UserLocation} from '@/design/map/UserLocation'
import {goToOwnPlace} from '@/design/map/goToOwnPlace'
import {OrvelMap} from '@/design/map/OrvelMap'
import {closeRoute} from '@/design/navigation'
import {PageName} from '@/design/notices/PageName'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitBlue, kitGreen, kitGreyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {useScreenSize} from '@/design/screen'
import {Sheet} from '@/design/Sheet'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, titleTextStyle16} from '@/design/text'
import {santiago} from '@/platform/position'
import {distanceText} from '@/values/distance'
import {OpenWithControl} from '@/features/stations'
import {fetchRedemptionPlaces, type RedemptionPlace} from './placesApi'

/**
 * Used for the first view and again when the camera moves to the user, so both have the same zoom.
 */
const wholeCity = 12

/** The map of the stations where a product of the catalogue can be used. */
export const PlacesMapScreen = observer(function PlacesMapScreen({route}: {route: {params: {services: string[]}}}) {
  const {services} = route.params
  const {top = 0} = useContext(SafeAreaInsetsContext) ?? {}
  const {height} = useScreenSize()
  // State serves as a holder here: the initialiser runs for the first render, and later renders
  // get the same camera. A camera made anew in each render would lose its position.
  const [camera] = useState(() => new MapCamera(santiago, wholeCity))
  // Comes after the camera, which it receives and moves.
  const [place] = useState(
    () => new UserLocation(camera, {show: at => camera.moveTo(at, wholeCity), goesAlong: () => false}),
  )
  const places = useLoadable(() => fetchRedemptionPlaces(services))
  // Undefined until places have been loaded, hence the optional calls below.
  const {value: known} = places

  // Starts locating without waiting for it, so the map appears at once around Santiago. React
  // calls the returned `place.leave` on its own when the screen goes, so that method must work
  // detached from its object.
  useEffect(() => {
    void place.locate()
    return place.leave
  }, [place])

  // Keeps the same array until the places change, so a render caused by a new position does not
  // hand the map new markers. The brand is part of the file name, so each brand needs a marker
  // picture.
  const markers = useMemo(
    () =>
      known?.map(({id, latitude, longitude, address, brand}) => ({
        id,
        latitude,
        longitude,
        picture: `lib/assets/marker_${brand}.png`,
        label: address,
      })),
    [known],
  )
  // An id that matches no loaded place is ignored. The card gets the location object rather than a
  // finished distance, so it can fill in the distance when the position arrives later.
  const openPlace = (id: string) => {
    const tapped = known?.find(candidate => candidate.id === id)
    if (tapped) ask(answer => <PromotionPlaceCard place={tapped} own={place} onClose={answer} />, 'sheet')
  }
  // The loader is for the first load only: once places are known or the load has failed, it stays
  // away and Outdated has the word. The location button sits at 38% of the screen height, which is
  // 304 from the bottom on a screen of 800.
  return (
    <View style={styles.screen}>
      <PageName text="Mapa" />
      <View style={[styles.top, {top: top + 10}]}>
        <Tap onPress={closeRoute} style={styles.chip}>
          <View style={styles.arrow}>
            <Picture name="lib/assets/svg/back_arrow.svg" width={16} height={16} color={kitWhite} />
          </View>
          <Text style={bodyTextStyle16(kitWhite)}>Volver</Text>
        </Tap>
        <Outdated of={places} text="No pudimos obtener los lugares." />
        {places.isLoading && !known && !places.hasFailed && (
          <View role="progressbar" aria-label="Cargando" style={styles.waiting}>
            <OrvelLoader size={40} />
          </View>
        )}
      </View>
      <View style={[styles.locate, {bottom: height * 0.38}]}>
        <Tap onPress={() => goToOwnPlace(place)} label="Ir a mi ubicación">
          <Picture name="lib/assets/goToMyLocationInactive.png" width={48} height={48} />
        </Tap>
      </View>
      <OrvelMap camera={camera} markers={markers} ownPosition={place.dot} onIdle={place.rest} onMarkerTap={openPlace} />
    </View>
  )
})

type PromotionPlaceCardProps = {place: RedemptionPlace; own: UserLocation; onClose: () => void}

const PromotionPlaceCard = observer(function PromotionPlaceCard({place, own, onClose}: PromotionPlaceCardProps) {
  // Undefined while there is no distance, and the line is then left out. The comparison with
  // `undefined` keeps a distance of 0 visible, which a plain truth check would hide.
  const km = own.kmTo(place)
  return (
    <Sheet onClose={onClose} hasHandle label={place.address} style={styles.card}>
      {km !== undefined && <Text style={titleTextStyle16(kitBlue)}>{`${distanceText(km)} de distancia`}</Text>}
      <Text style={bodyTextStyle14(kitGreyText)}>{place.address}</Text>
      <OpenWithControl latitude={place.latitude} longitude={place.longitude} destination={place.address} />
    </Sheet>
  )
})

/**
 * `box-none` lets touches beside the controls pass through the strip at the top, which spans
 * nearly the whole width and would otherwise block the map there.
 */
const styles = StyleSheet.create({
  screen: {flex: 1},
  top: {
    position: 'absolute',
    left: 10,
    right: 10,
    alignItems: 'flex-start',
    rowGap: 10,
    pointerEvents: 'box-none',
  },
  waiting: {alignSelf: 'center', padding: 8, borderRadius: 28, backgroundColor: kitWhite},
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
