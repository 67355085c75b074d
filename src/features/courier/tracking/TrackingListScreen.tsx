/*
 * Lists the shipments the user follows under a row of tabs, with rows that slide aside to show a
 * delete action. The store supplies the shipments and the current tab, while the page keeps only
 * the number of the row that is open. Each row is told whether it is the open one and reports back
 * when it slides, so opening one closes another. Only part of a long list is drawn, and scrolling
 * lets that part grow.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {Pressable, StyleSheet, Text} from 'react-native'
import {ChoiceChip} from '@/design/controls/ChoiceChip'
import {CardRow} from '@/design/lists/CardRow'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Loaded} from '@/design/loading/Loaded'
import {useFresh} from '@/design/loading/useLoadable'
import {returnToRoute} from '@/design/navigation'
import {Nothing} from '@/design/notices/Nothing'
import {kitErrorRed, kitGreyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {Screen} from '@/design/Screen'
import {SlidingRow, wasSliding} from '@/design/lists/SlidingRow'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle12} from '@/design/text'
import {triggerInAppMessage} from '@/platform/services/inAppMessages'
import {formatDateEsCl} from '@/values/dates'
import type {OrdersPageTab} from '@/values/enumerations'
import {logSubhomeView} from '../courierEvents'
import {HelpAction} from '../help/HelpAction'
import {searchTrackingByNumber} from './openTracking'
import type {TrackedShipment} from './trackedShipment'
import {TrackingCard} from './TrackingCard'
import {stopFollowing} from './trackingChanges'
import {tracking} from './TrackingStore'

/**
 * The chips appear in the order of these keys. The Record type makes the compiler ask for a label,
 * and below for an empty text, for each tab.
 */
const tabs: Record<OrdersPageTab, string> = {
  all: 'Todos',
  current: 'Envíos vigentes',
  favorites: 'Envíos favoritos',
}

const nothing: Record<OrdersPageTab, string> = {
  all: 'Aquí se mostrarán tus seguimientos',
  current: 'No tienes envíos vigentes',
  favorites: 'No tienes envíos favoritos',
}
/**
 * Takes the place of the texts above when isTabKnown is false, since an empty list then does not
 * mean that there are no favourites.
 */
const unknownFavourites = 'No pudimos consultar tus envíos favoritos'

export const TrackingListScreen = observer(function TrackingListScreen() {
  const {listed, shipments, tab, isTabKnown} = tracking()
  /** The one row whose actions are shown. */
  const [slid, setSlid] = useState('')
  useEffect(() => triggerInAppMessage('screen_view_nimExpSeg_listadoSeguimiento'), [])
  useFresh(shipments.load)
  // `drawn` limits the slice below, while `follow` is given the full length on scrolling. With 50
  // shipments and drawn at 20, the first 20 are rendered.
  const {drawn, follow} = useGrowingList()
  // Goes to '/nimbo' by name, whichever page led here, and then logs that page's view.
  const goBack = () => {
    returnToRoute('/nimbo')
    logSubhomeView()
  }
  // The Pressable around the rows closes the open one on a tap beside it. It checks wasSliding()
  // because the release of a slide can also arrive as a press, which would close the row just
  // opened. It is kept from screen readers and from the tab order, as it has no action of its own
  // to offer.
  return (
    <Screen title="Seguimientos" onBack={goBack} action={<HelpAction />} scrolls={false} margin={0}>
      <PullToRefresh
        onRefresh={shipments.load}
        onScroll={event => follow(event, listed.length)}
        scrollEventThrottle={32}
        contentContainerStyle={styles.list}
      >
        <TabChips onPress={() => setSlid('')} />
        <Text style={[captionTextStyle12(kitGreyText), styles.date]}>{formatDateEsCl(new Date())}</Text>
        <Pressable accessible={false} tabIndex={-1} onPress={() => !wasSliding() && setSlid('')} style={styles.rows}>
          <Loaded of={shipments}>
            {() =>
              listed.length ? (
                listed
                  .slice(0, drawn)
                  .map(shipment => (
                    <TrackingRow
                      key={shipment.orderId}
                      shipment={shipment}
                      isOpen={slid === shipment.orderId}
                      onSlide={isOpen => setSlid(isOpen ? shipment.orderId : '')}
                    />
                  ))
              ) : (
                <Nothing picture="icon_order_list_grey.svg" title={isTabKnown ? nothing[tab] : unknownFavourites} />
              )
            }
          </Loaded>
        </Pressable>
      </PullToRefresh>
    </Screen>
  )
})

const TabChips = observer(function TabChips({onPress}: {onPress: () => void}) {
  // chooseTab is called apart from the store object, so it has to work without `this`.
  const {tab, chooseTab} = tracking()
  // Builds the handler for one chip. The open row is closed before the tab changes, so it does not
  // come back open in the next list.
  const choose = (key: OrdersPageTab) => () => {
    onPress()
    chooseTab(key)
  }
  return (
    <CardRow role="tablist" style={styles.tabRow} contentContainerStyle={styles.tabs}>
      {(Object.keys(tabs) as OrdersPageTab[]).map(key => (
        <ChoiceChip key={key} role="tab" label={tabs[key]} isFilter isOn={key === tab} onPress={choose(key)} />
      ))}
    </CardRow>
  )
})

type TrackingRowProps = {shipment: TrackedShipment; isOpen: boolean; onSlide: (isOpen: boolean) => void}

function TrackingRow({shipment, isOpen, onSlide}: TrackingRowProps) {
  // The row is closed first, so that its number does not stay behind as the open one while the
  // removal runs.
  const remove = () => {
    onSlide(false)
    return stopFollowing(shipment)
  }
  // The release of a slide does nothing, and a tap on an open row only closes it. With row A open,
  // a tap on row B closes A and opens B's shipment.
  const open = () => {
    if (wasSliding()) return undefined
    onSlide(false)
    return isOpen ? undefined : searchTrackingByNumber(shipment.orderId)
  }
  return (
    <SlidingRow
      isOpen={isOpen}
      onSlide={onSlide}
      action={
        <Tap onPress={remove} reach={0} forFingersOnly={!isOpen} style={styles.remove}>
          <Picture name="icon_trash.svg" size={24} color={kitWhite} />
          <Text numberOfLines={1} style={mediumTextStyle12(kitWhite)}>
            Eliminar
          </Text>
        </Tap>
      }
    >
      <TrackingCard shipment={shipment} onPress={open} />
    </SlidingRow>
  )
}

/**
 * flexGrow on both list and rows stretches the Pressable over the empty space below the last row,
 * so a tap there closes a row too. The date needs overflow 'hidden' for its background to follow
 * the rounded corners on iOS.
 */
const styles = StyleSheet.create({
  list: {flexGrow: 1, paddingVertical: 8},
  tabRow: {flexGrow: 0},
  tabs: {columnGap: 8, paddingHorizontal: 24},
  date: {
    alignSelf: 'flex-start',
    marginTop: 20,
    marginHorizontal: 24,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: kitSurfaceBlue,
  },
  rows: {flexGrow: 1, rowGap: 12, padding: 24, paddingTop: 12, cursor: 'auto'},
  remove: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    rowGap: 4,
    borderRadius: 16,
    backgroundColor: kitErrorRed,
  },
})
