/*
 * Puts together the courier's home: a search by tracking number, two shortcuts, a banner, the
 * latest shipments and a link to the rates. CourierTour wraps the whole page and points at three
 * of its elements through refs made here. Shipments are requested here and read from the same
 * store by LatestShipments, while the search keeps its typed number to itself. The handlers report
 * a tap before they open the next page.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useRef, useState, type ReactNode, type Ref} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {useFresh} from '@/design/loading/useLoadable'
import {currentPageName, openRoute} from '@/design/navigation'
import {kitBannerBlue, kitButtonBlue, kitCardBorder, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {TextField} from '@/design/TextField'
import {courierLogScreenView} from '@/platform/analytics'
import {triggerInAppMessage} from '@/platform/services/inAppMessages'
import {leaveService} from '@/session/home'
import {logSubhomeSelection, logSubhomeView, tagCourierButton} from '../courierEvents'
import {HelpAction} from '../help/HelpAction'
import {tracking} from '../tracking/TrackingStore'
import {CourierBannerView} from './CourierBannerView'
import {CourierTour} from './CourierTour'
import {LatestShipments} from './LatestShipments'
import {openTrackingByNumber} from './openTrackingByNumber'

export function CourierHomeScreen() {
  // These three refs go to CourierTour as targets in the order field, shortcut, help. It pairs
  // them with its steps by index, so a change of order here would put the explanations on the
  // wrong elements.
  const field = useRef<View>(null)
  const shortcut = useRef<View>(null)
  const help = useRef<View>(null)
  useEffect(() => {
    // After a link it lies below the page of a shipment, and is reported when the user goes there.
    if (currentPageName() === '/nimbo') logSubhomeView()
    // Stands outside the condition above, so it also fires when the home is mounted below another
    // page.
    triggerInAppMessage('screen_view_nimExp_subhomeNimbo')
  }, [])
  // LatestShipments has no load of its own and shows what this one brings into the store.
  useFresh(tracking().shipments.load)
  // Only reports the tap; it opens no page itself.
  const goHelp = () => {
    tagCourierButton('nimExp_boton_centroAyuda')
    logSubhomeSelection('Ayuda')
  }
  return (
    <CourierTour targets={[field, shortcut, help]}>
      <Screen
        title="Nimbo Express"
        onBack={leaveService}
        action={
          <View ref={help}>
            <HelpAction onPress={goHelp} />
          </View>
        }
        bottom={<RatesLink />}
        contentStyle={styles.page}
      >
        <TrackingSearch ref={field} />
        <View style={styles.shortcuts}>
          <Shortcut ref={shortcut} label="Hacer un envío" icon="scan_icon.svg" onPress={startShipment} />
          <Shortcut label="Puntos y Estaciones" icon="pin_map_icon.svg" onPress={openPoints} />
        </View>
        <CourierBannerView place="home" onPress={nombre_banner => logSubhomeSelection('banner', {nombre_banner})} />
        <LatestShipments />
      </Screen>
    </CourierTour>
  )
}

function startShipment() {
  tagCourierButton('nimExp_boton_hacerEnvío')
  logSubhomeSelection('Hacer un envío')
  openRoute('/nimbo/envio')
}

/**
 * Also reports the view of the map, after the route is opened, which startShipment does not do for
 * its page.
 */
function openPoints() {
  tagCourierButton('nimExp_boton_puntosyEstaciones')
  logSubhomeSelection('Puntos y estaciones')
  openRoute('/nimbo/puntos')
  courierLogScreenView(294, '/nimExp_mapaNimbo', 'Nimbo Express - Mapa subhome', 'nimExp')
}

/**
 * The label is both the visible text and the logged option, so rewording it also changes the
 * event.
 */
function RatesLink() {
  const label = 'Conoce los tamaños y tarifas de envío'
  const open = () => {
    tagCourierButton('nimExp_boton_cotizador')
    logSubhomeSelection(label)
    openRoute('/nimbo/tarifas')
  }
  return (
    <Tap role="link" onPress={open} style={styles.rates}>
      <Text style={mediumTextStyle(kitButtonBlue)}>{label}</Text>
      <Picture name="chevron_right.svg" size={18} color={kitButtonBlue} />
    </Tap>
  )
}

/**
 * Nine or ten digits with no digit on either side. Without the two lookarounds, a run of twelve
 * digits would yield its first ten as if they were a number. numberIn tries the text as it is
 * before it removes spaces, so "4081200731 12" gives 4081200731 instead of one run of twelve that
 * fails. "OS 4081 200 731" matches only on the second try, and a text without a match comes back
 * whole.
 */
const trackingNumber = /(?<!\d)\d{9,10}(?!\d)/

/** Finds the number in a copied text, for example "Nº 4081200731" or "OS 4081 200 731". */
const numberIn = (text: string) =>
  (trackingNumber.exec(text) ?? trackingNumber.exec(text.replace(/\s/g, '')))?.[0] ?? text

/**
 * The search icon and the keyboard's search key run the same search. The ref sits on the outer
 * box, so the tour's first step covers the heading and the field together.
 */
const TrackingSearch = observer(function TrackingSearch({ref}: {ref: Ref<View>}) {
  const [number, setNumber] = useState('')
  const search = async () => {
    const answer = await openTrackingByNumber(number)
    // An empty number, or one that is not nine or ten digits, gives undefined and is not logged as
    // a search.
    if (answer !== undefined) logSubhomeSelection('Haz un seguimiento', {respuesta_seguimiento: answer})
  }
  return (
    <View ref={ref} style={styles.search}>
      <View style={styles.title}>
        <Picture name="icon_nimbo_express.svg" size={40} />
        <Heading size={18}>Haz un seguimiento</Heading>
      </View>
      <TextField
        value={number}
        onChange={setNumber}
        hint="Ingresa número de seguimiento"
        allowed={/[a-zA-Z0-9]/}
        readPasted={numberIn}
        maxLength={10}
        capitalize="none"
        autoComplete="off"
        submitKey="search"
        onSubmit={search}
        leading={
          <Tap onPress={search} label="Buscar seguimiento" reach={8}>
            <Picture name="icon_search.svg" size={24} />
          </Tap>
        }
      />
    </View>
  )
})

type ShortcutProps = {label: string; icon: string; onPress: () => unknown; ref?: Ref<View>}

/**
 * The ref is optional because the tour points at the first shortcut only. It belongs to the outer
 * box, which takes an equal share of the row.
 */
function Shortcut({label, icon, onPress, ref}: ShortcutProps): ReactNode {
  return (
    <View ref={ref} style={styles.shortcut}>
      <Tap onPress={onPress} reach={0} style={styles.tile}>
        <Picture name={icon} size={28} />
        <Text style={[mediumTextStyle(kitNavyText), styles.label]}>{label}</Text>
      </Tap>
    </View>
  )
}

/**
 * In tile, flexGrow fills the height of the row, so both tiles stay equally high when one label
 * wraps. The gap in page separates the blocks, and a banner that renders nothing leaves no double
 * gap.
 */
const styles = StyleSheet.create({
  page: {rowGap: 24},
  search: {rowGap: 16, padding: 12, borderRadius: 20, backgroundColor: kitBannerBlue},
  title: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  shortcuts: {flexDirection: 'row', columnGap: 12},
  shortcut: {flex: 1},
  tile: {
    flexGrow: 1,
    alignItems: 'center',
    rowGap: 8,
    padding: 16,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: kitCardBorder,
    backgroundColor: kitWhite,
  },
  label: {textAlign: 'center'},
  rates: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
    padding: 16,
    borderRadius: 16,
    backgroundColor: kitBannerBlue,
  },
})
