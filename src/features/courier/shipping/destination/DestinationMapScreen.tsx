/*
 * Lets the user confirm the destination of a shipment on a map with a sliding list of options and
 * a fixed bar with the price. One DestinationMap per visit holds the choice, its offer and the
 * points; the map, the list and the bar read from it, so a tap on a marker and a tap in the list
 * have the same effect. A choice requests its price, and the button works once canContinue is
 * true. Continuing reports the choice, writes it to the shipment draft and then opens the page of
 * the recipient.
 */
import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useRef, useState} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {BackControl} from '@/design/controls/BackControl'
import {Badge} from '@/design/notices/Badge'
import {MapButton} from '@/design/map/MapButton'
import {OrvelMap} from '@/design/map/OrvelMap'
import {openRoute} from '@/design/navigation'
import {useContentName} from '@/design/pageContent'
import {Loaded} from '@/design/loading/Loaded'
import {Outdated} from '@/design/loading/Outdated'
import {useReturn} from '@/design/loading/useLoadable'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite, warningText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {useScreenSize} from '@/design/screen'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {SlidingPanel, usePanelList} from '@/design/panels/SlidingPanel'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {useNeeded} from '@/design/useNeeded'
import {AmplitudService} from '@/platform/analytics'
import {pesos} from '@/values/thousands'
import {useFlow} from '@/session/useFlow'
import {tagCourierButton} from '../../courierEvents'
import {frames} from '../../frames'
import {NimboPointCard} from '../../points/NimboPointCard'
import {thinning, type NimboPoint} from '../../points/nimboPoint'
import {searchedMarker} from '../../points/PointsMap'
import {shipmentDraft, type ShipmentDraft} from '../ShipmentDraft'
import {logShippingView} from '../../shippingEvents'
import {askDestinationPlace} from '../../places/askDestinationPlace'
import {addressMarker, DestinationMap} from './DestinationMap'

/**
 * Mounts the page only while the draft has a place, a bag and an origin. DestinationMap reads
 * these three without checking them: the place in its constructor, the others when it requests a
 * price.
 */
export function DestinationMapScreen() {
  const draft = useFlow(shipmentDraft)
  const isReady = !!draft.place && !!draft.bag && !!draft.origin
  useNeeded(isReady)
  return isReady ? <DestinationMapPage draft={draft} /> : null
}

/** Height of the bar with the price and its button, which is always visible. */
const barHeight = 148

const DestinationMapPage = observer(function DestinationMapPage({draft}: {draft: ShipmentDraft}) {
  // The initializer runs once per mount, so the choice and the loaded points survive rerenders. A
  // different draft passed later would not replace this map.
  const [map] = useState(() => new DestinationMap(draft))
  // Index into heights: 0 is the lowered panel, 1 the raised one. Touching the map sets it back to
  // 0.
  const [stop, setStop] = useState(0)
  const {height} = useScreenSize()
  const {top, bottom} = useContext(SafeAreaInsetsContext) ?? {top: 0, bottom: 0}
  const {choice, isForAddress} = map
  // The map object stays the same, so this runs on mount and again if the kind of delivery
  // changes. For an address, start also chooses the address at once, which requests its price
  // before the points are read.
  useEffect(() => {
    if (isForAddress) logShippingView(282, 'mapaDireccionPart', 'Mapa dirección particular')
    else logShippingView(312, 'mapaPuntosNimbo', 'Mapa puntos Nimbo Express')
    void map.start()
  }, [map, isForAddress])
  // Passed without its object, which works because DestinationMap binds its methods automatically.
  useReturn(map.freshen)
  // On a screen 800 high with insets of 40 at the top and 20 at the bottom, the panel is 500 or
  // 684 high. The first height is also the map's bottom padding, so that the lowered panel does
  // not cover what the camera frames.
  const heights = [height * 0.6 + bottom, (height - top) * 0.9]
  // If the search ends without a place, the landmark, the choice and its price stay as they are.
  // Otherwise the draft must get the new place first, because lookAround finds points from the
  // place in the draft.
  const search = async () => {
    const place = await askDestinationPlace('nimboPoint')
    if (!place) return
    draft.setLandmark(place.description, place)
    await map.lookAround()
  }
  // The draft has to hold the confirmed destination before the next page opens, so confirm comes
  // before openRoute.
  const goOn = () => {
    // The tag follows the kind of delivery with which the user came here, not what they chose on
    // the map.
    const [tag, name] = [isForAddress ? 'contMapaDireccionPart' : 'contMapaPuntosNimbo', 'Punto Nimbo Express']
    tagCourierButton(`nimExpEnv_boton_${tag}`, {isShipping: true})
    // This follows the actual choice. A user who came with an address but picked a point is
    // reported with "Punto Nimbo Express" here and with contMapaDireccionPart in the tag above.
    const punto_de_envio = choice === 'address' ? 'Dirección particular' : name
    AmplitudService.logEvent('confirmaDestinoNimbo', {punto_de_envio})
    map.confirm()
    openRoute('/nimbo/envio/destinatario')
  }
  return (
    <View style={styles.page}>
      <BackControl on="picture" place={{left: 16, top: top + 15}} />
      {!isForAddress && (
        <MapButton icon="search.svg" label="Buscar un lugar" onPress={search} place={{right: 16, top: top + 15}} />
      )}
      <SlidingPanel heights={heights} stop={stop} onStop={setStop} label="Destinos" header={<PanelHeader map={map} />}>
        <Destinations map={map} onSearch={search} onChoose={map.choosePoint} />
      </SlidingPanel>
      <ConfirmBar map={map} onContinue={goOn} bottom={bottom} />
      <OrvelMap
        camera={map.camera}
        markers={map.markers}
        apart={map.searched}
        thinning={thinning}
        selected={choice === 'address' ? addressMarker : choice?.id}
        padding={{top: top + 56, bottom: heights[0]}}
        onMarkerTap={id => {
          // The marker of the searched place is no destination: a tap brings it to the centre and
          // leaves choice and price alone.
          if (id === searchedMarker.id) return map.camera.centre(map.place)
          const point = map.pointOf(id)
          // An id that is neither a known point nor the address marker does nothing. A point
          // listed as unavailable is turned away inside choosePoint.
          void (point ? map.choosePoint(point) : id === addressMarker && map.chooseAddress())
        }}
        onTouch={() => setStop(0)}
      />
    </View>
  )
})

/**
 * Not an observer itself. It stays up to date because DestinationMapPage reads isForAddress too
 * and renders it again.
 */
const PanelHeader = ({map: {isForAddress}}: {map: DestinationMap}) => (
  <View style={styles.header}>
    <Heading size={16}>Confirma tu destino</Heading>
    <Text style={captionTextStyle12(kitGreyText)}>
      {isForAddress
        ? 'Puedes enviar a una dirección particular, a un Punto Nimbo, o a la estación Orvel más cercana.'
        : 'Puedes enviar a un Punto Nimbo o a una estación Orvel, abierta 24/7.'}
    </Text>
  </View>
)

type DestinationsProps = {
  map: DestinationMap
  onSearch: () => unknown
  onChoose: (point: NimboPoint) => unknown
}

/**
 * Tells three states of points apart: undefined shows the state of the catalogue, an empty list
 * shows a note, and otherwise there is one option per point. The button for another search joins
 * the note only if the user came for a point, since the address remains a valid choice otherwise.
 */
const Destinations = observer(function Destinations({map, onSearch, onChoose}: DestinationsProps) {
  const scrolling = usePanelList()
  const {scrollEnabled} = scrolling
  const {fullAddress} = useFlow(shipmentDraft)
  const {points, isForAddress, choice, chooseAddress, catalogue, place} = map
  const list = useRef<ScrollView>(null)
  // Vertical offset of each point's row by id, written on layout. A ref, because a new offset
  // needs no render of its own.
  const places = useRef<Record<string, number>>({})
  // Empty for the address and for no choice. No row has that key, so the effect below then scrolls
  // to 0, the top of the list.
  const chosen = typeof choice === 'object' ? choice.id : ''
  // With a chosen row at offset 240 the list scrolls to 240. The place is a dependency because a
  // search can change it while chosen stays empty, and the list must go back to the top then, too.
  useEffect(() => {
    // Scrolls to the chosen point, which the bar with the price could cover, and to the nearest one after a search. In the
    // lowered panel the user can't scroll back to them.
    list.current?.scrollTo({y: places.current[chosen] ?? 0})
  }, [chosen, place, scrollEnabled])
  // After that, another point lies under the finger.
  useContentName(chosen)
  return (
    <ScrollView {...scrolling} ref={list}>
      <ChoiceGroup label="Destinos" style={styles.list}>
        {isForAddress && (
          <>
            <Tap
              role="radio"
              checked={choice === 'address'}
              onPress={chooseAddress}
              reach={0}
              style={[frames.card, choice === 'address' && frames.chosen]}
            >
              <Picture name="nimbo_home.svg" size={30} />
              <View style={styles.texts}>
                <Text style={mediumTextStyle(kitNavyText)}>Dirección particular</Text>
                <Text style={captionTextStyle12(kitGreyText)}>{fullAddress}</Text>
              </View>
            </Tap>
            <Heading size={14} weight={500}>
              Otras opciones de destino cercanas
            </Heading>
          </>
        )}
        {!points && <Loaded of={catalogue}>{() => null}</Loaded>}
        {points?.map(point => (
          <View key={point.id} onLayout={({nativeEvent}) => (places.current[point.id] = nativeEvent.layout.y)}>
            <PointOption point={point} map={map} onChoose={onChoose} />
          </View>
        ))}
        {points?.length === 0 && (
          <View style={[frames.card, styles.none]}>
            <Picture name="icon_map_nimbo_point.svg" size={40} />
            <Text style={[captionTextStyle12(kitGreyText), styles.texts]}>
              No encontramos Puntos Nimbo Express habilitados en esta zona.
            </Text>
          </View>
        )}
        {points?.length === 0 && !isForAddress && <OrvelButton label="Buscar un Punto" wide onPressed={onSearch} />}
      </ChoiceGroup>
    </ScrollView>
  )
})

/** A point that can be chosen. Once it is chosen, its opening hours are shown, too. */
const PointOption = observer(function PointOption({
  point,
  map,
  onChoose,
}: {
  point: NimboPoint
  map: DestinationMap
  onChoose: (point: NimboPoint) => unknown
}) {
  // The details, hours and loading state belong to the current choice, not to this row's point, so
  // whatever is shown from them below must also check isChosen.
  const {choice, detail, hours, offer, unavailable} = map
  // Takes away the press handler and shows the badge. The id leaves the list once a later request
  // for this point gets a price.
  const isOff = unavailable.includes(point.id)
  // Before the first choice this compares undefined with an id, so no row is selected.
  const isChosen = choice !== 'address' && choice?.id === point.id
  return (
    <NimboPointCard
      point={point}
      km={point.distance}
      isChoice
      isSelected={isChosen}
      onPress={isOff ? undefined : () => onChoose(point)}
    >
      {isOff && (
        <View style={styles.badge}>
          <Badge text="No disponible" color="#FFF4D6" textColor={warningText} />
        </View>
      )}
      {isChosen && !isOff && !point.fullTime && offer.isLoading && (
        <ShimmerBox width={160} height={14} borderRadius={4} />
      )}
      {isChosen && !isOff && !point.fullTime && !!hours && <Text style={captionTextStyle12(kitGreyText)}>{hours}</Text>}
      {isChosen && !!detail && !hours && (
        <Text style={captionTextStyle12(kitGreyText)}>No pudimos confirmar su horario. Elige otro destino.</Text>
      )}
    </NimboPointCard>
  )
})

type ConfirmBarProps = {map: DestinationMap; onContinue: () => unknown; bottom: number}

/**
 * Follows the offer of the current choice. While it loads, both lines shimmer and the failure
 * notice is held back; without a quote the lines disappear and the button has no handler. A total
 * of 0 counts as no quote, since fetchOffer drops it, so it is never shown as a price.
 */
const ConfirmBar = observer(function ConfirmBar({map, onContinue, bottom}: ConfirmBarProps) {
  const {quote, offer, canContinue} = map
  const isQuoting = offer.isLoading
  return (
    <View style={[styles.bar, {paddingBottom: bottom + 16}]}>
      {!isQuoting && <Outdated of={offer} text="No pudimos consultar este destino" />}
      <PriceLine label="Fecha estimada de entrega" value={quote?.slaDate} isLoading={isQuoting} />
      <PriceLine label="Subtotal" value={quote && pesos(quote.total)} isLoading={isQuoting} />
      <OrvelButton label="Continuar" wide onPressed={canContinue ? onContinue : undefined} />
    </View>
  )
})

/**
 * Renders nothing once loading has ended without a value. The placeholders are 20 high, like the
 * line itself, so the bar keeps its height when the text replaces them.
 */
function PriceLine({label, value, isLoading}: {label: string; value?: string; isLoading: boolean}) {
  if (!isLoading && !value) return null
  return (
    <View style={styles.line}>
      {isLoading ? (
        <>
          <ShimmerBox width={160} height={20} margin={{}} borderRadius={4} />
          <ShimmerBox width={72} height={20} margin={{}} borderRadius={4} />
        </>
      ) : (
        <>
          <Text style={bodyTextStyle14(kitNavyText)}>{label}</Text>
          <Text style={mediumTextStyle(kitNavyText)}>{value}</Text>
        </>
      )}
    </View>
  )
}

/**
 * The list ends with a padding of 148 + 16 = 164, so that its last option can be scrolled clear of
 * the bar, which is positioned over the bottom of the page.
 */
const styles = StyleSheet.create({
  page: {flex: 1, overflow: 'hidden', backgroundColor: kitWhite},
  header: {rowGap: 4, paddingHorizontal: 16, paddingBottom: 12},
  list: {rowGap: 8, paddingHorizontal: 16, paddingBottom: barHeight + 16},
  none: {backgroundColor: kitSurfaceBlue},
  texts: {flex: 1, rowGap: 2},
  badge: {alignSelf: 'flex-start'},
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    rowGap: 12,
    paddingTop: 16,
    paddingHorizontal: 24,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: kitWhite,
    boxShadow: '0 -2px 12px rgba(12, 18, 45, 0.12)',
  },
  line: {height: 20, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
})
