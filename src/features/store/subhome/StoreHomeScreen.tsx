/*
 * Builds the home page of one store visit, which arrives as a route parameter. StoreHomeScreen
 * ties the visit to the life of the screen, while StoreHome keeps its data current on focus, on
 * return, on pull and when the user's coupons change. homeSections decides which sections appear
 * and in what order. Going back passes through leave, which lets the user confirm before a filled
 * cart is left behind.
 */
import {useFocusEffect} from '@react-navigation/native'
import {reaction} from 'mobx'
import {observer} from 'mobx-react-lite'
import {Fragment, useCallback, useEffect, useRef, useState} from 'react'
import {StyleSheet, Text, View, type ScrollView} from 'react-native'
import {showConfirm} from '@/design/dialogs'
import {useReturn} from '@/design/loading/useLoadable'
import {closeRoute} from '@/design/navigation'
import {PageName} from '@/design/notices/PageName'
import {OrvelTooltip} from '@/design/notices/OrvelTooltip'
import {kitBannerBlue, kitBlue, kitGreyText, kitNavyText, kitStepBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {useLines} from '@/design/useLines'
import {firebaseGenericTag} from '@/platform/analytics'
import {afterShortAbsence} from '@/platform/lifecycle'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import {inboxState} from '@/session/inbox/inbox'
import {map, optional, orUnreadable, text} from '@/values/records'
import {followLink, StatusMessages} from '@/features/home'
import {openStoreOrder} from '../orders/openStoreOrder'
import {SearchBarButton} from '../controls/SearchBarButton'
import {StoreScreen} from '../controls/StoreScreen'
import {StoreCouponsSection} from '../quickRedemption/StoreCouponsSection'
import {noticeArrival} from '../start/noticeArrival'
import {logComponent} from '../storeEvents'
import {storeModule} from '../StoreModule'
import type {StoreVisit} from '../StoreVisit'
import {CategoriesSection} from './CategoriesSection'
import {homeSections, type HomeSection} from './homeContent'
import {LauncherSection} from './LauncherSection'
import {PromotionsSection} from './PromotionsSection'
import {QuestionsSection} from './QuestionsSection'
import {RecommendationsSection} from './RecommendationsSection'

export function StoreHomeScreen({route}: {route: {params: {visit: StoreVisit}}}) {
  const {visit} = route.params
  // The effect does nothing at first and returns the cleanup. That runs when the screen is removed
  // or the route gets another visit, and it still holds the old visit then.
  useEffect(() => () => storeModule().leave(visit), [visit])
  // The result of add becomes the effect's cleanup, so it has to be the function that removes the
  // listener. Otherwise old visits would go on announcing arrivals.
  useEffect(() => afterShortAbsence.add(() => void noticeArrival(visit)), [visit])
  // The key gives another store a new component, which starts with fresh state.
  return <StoreHome key={visit.openedAt} visit={visit} />
}

const StoreHome = observer(function StoreHome({visit}: {visit: StoreVisit}) {
  // Loads again what could not be loaded before.
  useFocusEffect(useCallback(() => void visit.need(), [visit]))
  // The state's value is never read. Each call passes a new object, which React never finds equal
  // to the last one, so it always renders.
  const [, redraw] = useState({})
  const comeBack = useCallback(() => {
    // Renders again, because the time decides which menus are open.
    redraw({})
    return visit.refresh()
  }, [visit])
  useReturn(comeBack)
  // Loads the store's coupons again when the user has won or used one, for example by typing a code on another page.
  useEffect(() => reaction(ownCoupons, () => void visit.campaigns.load()), [visit])
  // Shared by the scroll view and the questions section, whose last answer scrolls the page to its
  // end.
  const scroll = useRef<ScrollView>(null)
  const messages = inboxState.answer.estado
  // Creating these elements does not mount them: a section appears, and its effects run, only if
  // homeSections names it. A name without an entry here draws nothing.
  const sections: Partial<Record<HomeSection, React.ReactNode>> = {
    launcher: <LauncherSection />,
    categories: <CategoriesSection />,
    recommendations: <RecommendationsSection />,
    promotions: <PromotionsSection />,
    coupons: <StoreCouponsSection />,
    questions: <QuestionsSection onLastOpened={() => scroll.current?.scrollToEnd({animated: true})} />,
  }
  return (
    <StoreScreen
      onBack={() => leave(visit)}
      background={kitBannerBlue}
      scrolls={false}
      margin={0}
      scansFrom="elsewhere"
    >
      <PageName text={visit.store.ubicacionNombreApp} />
      <PullToRefresh ref={scroll} onRefresh={visit.refresh} contentContainerStyle={styles.content}>
        {messages.length > 0 && <StatusMessages messages={messages} onOpen={openMessage} />}
        <Header name={visit.store.ubicacionNombreApp} />
        <View style={styles.search}>
          <SearchBarButton
            onPress={() =>
              logComponent('boton_clic', 'tieEcoTx', 'boton_buscadorProductos', {boton_cta: 'buscadorProductos'})
            }
          />
        </View>
        {homeSections().map((section, index) => (
          <Fragment key={index}>{sections[section]}</Fragment>
        ))}
      </PullToRefresh>
    </StoreScreen>
  )
})

/**
 * Turns the coupons into one string, so that the reaction compares contents and not arrays. If
 * coupon 12 goes from state A to B, "12 A" becomes "12 B" and the campaigns load again; a new
 * array with the same coupons changes nothing.
 */
const ownCoupons = () => userDataState.current.cupones.map(({cuponId, Estado}) => `${cuponId} ${Estado}`).join()

const readParameters = orUnreadable(map, {})
const readId = optional(text)

/** Opens the order of a message, whose id is in the parameters or in the link. Without an id, opens the link. */
function openMessage(deeplink: Record<string, unknown>) {
  const {url, parametros} = deeplink
  const named = Object.entries(readParameters(parametros)).map(([key, value]) => [key, readId(value)] as const)
  // A url ending in "?pedidoId=42" gives the pair pedidoId and 42. A url without a question mark,
  // or one that is not a string, gives no pairs.
  const query = typeof url === 'string' ? [...new URLSearchParams(url.split('?')[1] ?? '')] : []
  // The link is searched only if the message has no parameters at all. The first matching key
  // wins, and pedidoId, pedido_id and PEDIDO_ID all match.
  const id = (named.length ? named : query).find(([key]) => /^pedido_?id$/i.test(key))?.[1]
  if (id) void openStoreOrder(id)
  else followLink(deeplink)
}

/** Users who have scanned the code of a store stay in it; all others can choose another one. */
function Header({name}: {name: string}) {
  // With 'scanGo' the name is plain text. With any other kind it is a link, and 'autoMatch' adds
  // the bubble that says the store was detected.
  const {kind} = storeModule().entry
  // Closes this page without the question about the cart that leave asks. Both send the same
  // event.
  const change = () => {
    firebaseGenericTag('tindra_sg_catalogo_volver')
    closeRoute()
  }
  return (
    <View style={styles.header}>
      <Picture name="logo_tindra.svg" height={24} />
      <View style={styles.place}>
        <Text style={bodyTextStyle14(kitGreyText)}>Para retirar en</Text>
        {kind === 'scanGo' ? (
          <Text style={mediumTextStyle(kitNavyText)}>{name}</Text>
        ) : (
          <Tap onPress={change} reach={10} style={styles.change}>
            <Text style={[mediumTextStyle(kitBlue), styles.name]}>{name}</Text>
            <Picture name="blue_chevron_right.svg" width={16} height={16} />
          </Tap>
        )}
      </View>
      {kind === 'autoMatch' && <DetectedStore />}
    </View>
  )
}

function DetectedStore() {
  const {width} = useScreenSize()
  const text = useLines('Detectamos que te encuentras en esta\ntienda. Puedes cambiarla si lo deseas.')
  const [isShown, setIsShown] = useState(true)
  // Hides the bubble 3 seconds after it appears. The cleanup stops the timer if the page goes
  // first. Another store mounts a new component, so its bubble is shown afresh.
  useEffect(() => {
    const timer = setTimeout(() => setIsShown(false), 3000)
    return () => clearTimeout(timer)
  }, [])
  if (!isShown) return null
  // The bubble starts 24 from the left, and width - 48 leaves the same margin at the right: 342 on
  // a screen of 390.
  return (
    <View style={styles.bubble}>
      <OrvelTooltip
        arrowPosition="TOP"
        color={kitStepBlue}
        radius={12}
        width={width - 48}
        arrowSize={15}
        content={
          <View role="status" style={styles.detected}>
            <Picture name="location_icon_white.svg" width={24} height={24} />
            <Text style={[bodyTextStyle14(kitWhite), styles.grows]}>{text}</Text>
          </View>
        }
      />
    </View>
  )
}

/**
 * An empty cart leaves at once. With lines in the cart, the user must confirm first, and the cart
 * is kept before the service is left.
 */
async function leave({cart, keepCart}: StoreVisit): Promise<void> {
  if (cart.lines.length) {
    const choice = await showConfirm({
      showCloseButton: true,
      topControl: <Picture name="blue_cart.svg" height={80} />,
      title: 'Tu carrito te esperará\npor 1 hora',
      message: 'Puedes volver a esta Tienda Tindra\nOrvel y retomar tu carrito más tarde.',
      primaryLabel: 'Entendido',
    })
    // Any answer but the primary button, such as closing the dialog, keeps the user on the page,
    // and no event is sent.
    if (choice !== 'primary') return
    // Awaited before leaving, so if keepCart fails, neither the event nor leaveService follows and
    // the user stays here.
    await keepCart()
  }
  firebaseGenericTag('tindra_sg_catalogo_volver')
  await leaveService()
}

/**
 * The bubble hangs below the header over the search, which is drawn later and would cover it
 * without the header's zIndex. The search's margin of -8 reduces the gap of 24 above it to 16.
 */
const styles = StyleSheet.create({
  content: {paddingBottom: 24, rowGap: 24},
  header: {zIndex: 1, paddingHorizontal: 24, alignItems: 'flex-start', rowGap: 8},
  place: {flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: 4},
  change: {maxWidth: '100%', flexDirection: 'row', alignItems: 'center', columnGap: 4},
  name: {flexShrink: 1},
  search: {paddingHorizontal: 24, marginTop: -8},
  // Below the name of the store, which may need several lines. Taps reach the search under it.
  bubble: {position: 'absolute', top: '100%', left: 24, marginTop: 14, pointerEvents: 'none'},
  detected: {flexDirection: 'row', alignItems: 'center', columnGap: 10, padding: 6},
  grows: {flex: 1},
})
