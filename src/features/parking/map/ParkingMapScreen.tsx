/*
 * Shows the car parks on a full-screen map with a sliding list over it, plus a search page and a
 * sheet with details. A tapped marker, a tapped row, a search result and a station named in the
 * route all end in focus, which centres the map and opens the sheet. The camera, the user's place
 * and the chosen car park live in the parkingMap() store; the screen itself holds only the panel's
 * stop.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {BackControl} from '@/design/controls/BackControl'
import {FieldClearButton} from '@/design/fields/FieldClearButton'
import {NothingFound} from '@/design/fields/SearchField'
import {Loaded} from '@/design/loading/Loaded'
import {goToOwnPlace} from '@/design/map/goToOwnPlace'
import {MapButton} from '@/design/map/MapButton'
import {OrvelMap} from '@/design/map/OrvelMap'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {SlidingPanel, usePanelList} from '@/design/panels/SlidingPanel'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {TextField} from '@/design/TextField'
import {useScreenSize} from '@/design/screen'
import {distanceText} from '@/values/distance'
import {plainWords} from '@/values/inputChecks'
import {OpenWithControl} from '@/features/stations'
import {mallIconForCode} from '../parkingParts'
import {parkingMap, type CarPark} from './ParkingMap'
import {useEffectEvent} from '@/platform/useEffectEvent'

export const ParkingMapScreen = observer(function ParkingMapScreen({
  route: {params},
}: {
  /**
   * The station is a car park's name, not its id.
   */
  route: {params?: {station?: string}}
}) {
  const {height} = useScreenSize()
  const {top} = useSafeAreaInsets()
  // An index into heights: 0 is the low stop, 1 the high one.
  const [stop, setStop] = useState(0)
  const {carParks, pins, camera, place, chosen, choose, known} = parkingMap()
  // On a screen 800 high with a top inset of 50, the stops are 280 and 675. The buttons and the
  // map's padding are measured from the low stop, so the panel covers neither while it rests
  // there.
  const heights = [height * 0.35, (height - top) * 0.9]
  // Lowers the panel first, so that the map is in view when the camera moves. The car park stays
  // chosen until the sheet closes, and for that time the store keeps the map from going along with
  // the user. The last call, without an id, ends this.
  const focus = async (carPark: CarPark) => {
    setStop(0)
    choose(carPark.id)
    camera.centre(carPark)
    await showCarPark(carPark, place.isKnown)
    choose()
  }
  // An effect event sees the current params and store, so the effect below needn't list them as
  // dependencies and run again when they change.
  const begin = useEffectEvent(async () => {
    // Loading starts before the branch because the list and the pins need the car parks in any
    // case. Only a named station has to wait for them.
    const isLoaded = known.need()
    if (!params?.station) return void place.locate()
    await isLoaded
    // Reads the store again, since the carParks of the render that started this may date from
    // before the load. If several car parks share the name, the nearest wins, as the list is
    // sorted by distance.
    const asked = parkingMap().carParks.find(({name}) => name === params?.station)
    // A name that isn't in the list is treated like no station at all.
    if (!asked) return void place.locate()
    // Not awaited, so the asked car park is shown without waiting for the user's position.
    void place.follow()
    await focus(asked)
  })
  // place.leave is the clean-up, so it runs when the screen goes away or the store supplies
  // another place.
  useEffect(() => {
    void begin()
    return place.leave
  }, [place])
  const search = async () => {
    // Going back from the search page answers undefined, which leaves the map as it was.
    const found = await ask<CarPark>(answer => <ParkingSearch onChoose={answer} />, 'page').answered
    if (found) await focus(found)
  }

  return (
    <View style={styles.screen}>
      <BackControl on="picture" place={{left: 20, top: top + 15}} />
      <MapButton icon="search.svg" label="Buscar" onPress={search} place={{right: 16, bottom: heights[0]! + 16}} />
      <MapButton
        icon="icon_default_location.svg"
        label="Ir a mi ubicación"
        onPress={() => goToOwnPlace(place)}
        place={{right: 16, bottom: heights[0]! + 72}}
      />
      <SlidingPanel heights={heights} stop={stop} onStop={setStop} label="Estacionamientos">
        <CarParkList onChoose={focus} />
      </SlidingPanel>
      <OrvelMap
        camera={camera}
        markers={pins}
        selected={chosen}
        isListed={() => true}
        ownPosition={place.dot}
        padding={{bottom: heights[0]}}
        onMarkerTap={id => {
          // The map reports only an id. An id that the current list no longer holds is ignored.
          const tapped = carParks.find(carPark => carPark.id === id)
          if (tapped) void focus(tapped)
        }}
        onTouch={() => setStop(0)}
        onIdle={place.rest}
      />
    </View>
  )
})

/**
 * The count waits for the loaded value, so no zero shows during the first load. One car park reads
 * "1 disponible", three read "3 disponibles".
 */
const CarParkList = observer(function CarParkList({onChoose}: {onChoose: (carPark: CarPark) => unknown}) {
  const {carParks, place, known} = parkingMap()
  return (
    <ScrollView {...usePanelList()} contentContainerStyle={styles.list}>
      <View style={styles.head}>
        <Heading size={14} style={styles.texts}>
          ¿Dónde quieres estacionar hoy? 🚘
        </Heading>
        {!!known.value && (
          <Text
            style={captionTextStyle12(kitGreyText)}
          >{`${carParks.length} ${carParks.length > 1 ? 'disponibles' : 'disponible'}`}</Text>
        )}
      </View>
      <Loaded of={known}>
        {() =>
          carParks.map(carPark => (
            <Tap key={carPark.id} onPress={() => onChoose(carPark)} reach={0} style={styles.row}>
              <Picture name={mallIconForCode(carPark.mallCode)} width={32} height={32} />
              <View style={styles.texts}>
                <Text numberOfLines={1} style={mediumTextStyle(kitNavyText)}>
                  {carPark.name}
                </Text>
                <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
                  {carPark.address}
                </Text>
              </View>
              {place.isKnown && <Text style={captionTextStyle12(kitGreyText)}>{distanceText(carPark.km)}</Text>}
            </Tap>
          ))
        }
      </Loaded>
    </ScrollView>
  )
})

/**
 * Returns the promise that focus awaits; it settles when the sheet is closed. isNear tells whether
 * the user's place was known at opening, because km otherwise counts from the centre of Santiago
 * and isn't shown. The sheet keeps the values it was opened with.
 */
function showCarPark({name, address, km, latitude, longitude}: CarPark, isNear: boolean) {
  const {answered} = ask(
    answer => (
      <Sheet onClose={answer} radius={24} dim={0.75} style={styles.sheet}>
        <SheetHeader title={name} />
        <Text style={bodyTextStyle14(kitGreyText)}>{address}</Text>
        {isNear && <Text style={bodyTextStyle14(kitBlue)}>{distanceText(km)}</Text>}
        <OpenWithControl latitude={latitude} longitude={longitude} destination={address} isDriving />
      </Sheet>
    ),
    'sheet',
  )
  // Only the answer is handed back, so callers can wait for the sheet but not close it.
  return answered
}

/**
 * words is undefined until the user types, and again after the clear button, and then no results
 * are drawn. An empty string is a different state: deleting the text by hand still runs the
 * search.
 */
const ParkingSearch = observer(function ParkingSearch({onChoose}: {onChoose: (found?: CarPark) => void}) {
  const [words, setWords] = useState<string>()
  const {known, find} = parkingMap()
  return (
    <Screen title="Busca un estacionamiento" onBack={() => onChoose()} contentStyle={styles.search}>
      <TextField
        value={words ?? ''}
        onChange={setWords}
        label="Ingresa una dirección o lugar de referencia"
        allowed={plainWords}
        maxLength={50}
        autoFocus
        submitKey="search"
        trailing={!!words && <FieldClearButton onTap={() => setWords(undefined)} />}
      />
      {words !== undefined && (
        <Loaded of={known}>
          {() => {
            // The field and the store's find use the same plainWords, so "Av Libertador" can match
            // an address written "Av. Libertador".
            const found = find(words)
            // Trimmed only for the message; the search gets the words as typed.
            if (!found.length) return <NothingFound query={words.trim()} />
            return found.map(carPark => (
              <Tap key={carPark.id} onPress={() => onChoose(carPark)} reach={0} style={styles.found}>
                <Text style={bodyTextStyle14(kitNavyText)}>{carPark.name}</Text>
              </Tap>
            ))
          }}
        </Loaded>
      )}
    </Screen>
  )
})

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: kitWhite},
  list: {paddingHorizontal: 24, paddingBottom: 24, rowGap: 10},
  head: {flexDirection: 'row', alignItems: 'center', columnGap: 16, marginBottom: 6},
  texts: {flex: 1, rowGap: 2},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  sheet: {padding: 24, rowGap: 8},
  search: {rowGap: 8, paddingTop: 16},
  found: {paddingHorizontal: 16, paddingVertical: 12, borderRadius: 100, backgroundColor: kitSurfaceBlue},
})
