/*
 * Lets the user pick a store for a cash deposit or withdrawal, once the app may use the phone's
 * location. CashStoresScreen holds the permission state and chooses between a bare title,
 * PlaceQuestion and StoreList. StoreList starts the search for the location and the loading of the
 * stores together, and sorts the stores while rendering, so they can appear before the location is
 * known. A tap on a card runs openStore, which shows the store in a sheet and, if the user wants
 * to scan, passes on the cash type that came with the route.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Badge} from '@/design/notices/Badge'
import {explainLocationPermission} from '@/design/map/explainLocationPermission'
import {LongList} from '@/design/lists/LongList'
import {Loaded} from '@/design/loading/Loaded'
import {Outdated} from '@/design/loading/Outdated'
import {useLoadable} from '@/design/loading/useLoadable'
import {Retry} from '@/design/notices/Retry'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, captionTextStyle12, mediumTextStyle, subtitleTextStyle, titleTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {position} from '@/platform/position'
import {openAppSettings} from '@/platform/phone/systemSettings'
import {afterLifecycleChange} from '@/platform/lifecycle'
import type {CashType} from './cashApi'
import {logCashButton, logCashClick} from './cashEvents'
import {distanceText, fetchCashStores, nearestFirst, type CashStore} from './cashStores'
import {scanCashCode} from './scanCashCode'

type Params = {route: {params: {type: CashType}}}

/** The stores for cash deposits and withdrawals, nearest first. */
export function CashStoresScreen({route: {params}}: Params) {
  // Stays `undefined` until the first permission answer arrives. That third state keeps the
  // question from flashing up for a user who has already allowed the location.
  const [isAllowed, setIsAllowed] = useState<boolean>()
  // Runs once per mount. What `add` returns goes to React as the effect's cleanup, so the
  // lifecycle listener lasts no longer than the screen.
  useEffect(() => {
    const look = () => position.permission().then(permission => setIsAllowed(permission === 'granted'))
    void look()
    // The user may have allowed the location in the phone's settings meanwhile.
    return afterLifecycleChange.add(state => (state === 'resumed' ? look() : undefined))
  }, [])
  if (isAllowed === undefined) return <Screen title={title} />
  // A granted request sets the state directly, so the list replaces the question without another
  // permission query.
  if (!isAllowed) return <PlaceQuestion onAllowed={() => setIsAllowed(true)} />
  return <StoreList type={params.type} />
}

const title = 'Tiendas Tindra habilitadas'

function PlaceQuestion({onAllowed}: {onAllowed: () => void}) {
  const activate = useBusyGuard(async () => {
    // The permission is enough: if the phone then finds no location, only the distances are missing.
    if ((await position.request()) === 'granted') return onAllowed()
    // A falsy result from opening the settings leads to the explanation instead. If the user does
    // allow the location in the settings, nothing here reports it: the 'resumed' listener in
    // CashStoresScreen asks for the permission again and switches to the list.
    return (await openAppSettings()) || explainLocationPermission()
  })
  return (
    <PicturePage
      hasCross
      picture="tindra_illustration.svg"
      title="Activa tu GPS para encontrar el Tindra más cercano 🤩"
      text={
        <>
          {'Descubre la tienda más cercana a ti '}
          <Text style={subtitleTextStyle({color: kitNavyText})}>
            y accede a la experiencia de abono y retiro en efectivo.
          </Text>
        </>
      }
      bottom={<OrvelButton label="Activar ubicación" wide onPressed={activate} />}
    />
  )
}

/** Loads the stores and finds the user's location again, which may have changed. */
function fetchStoresAround() {
  // The list of stores does not wait for the location.
  void position.recall()
  // Not awaited, so a slow or missing location can't hold back the stores. Until `position.latest`
  // has a value, nearestFirst measures from the centre of Santiago and the cards show no distance.
  void position.find()
  return fetchCashStores()
}

const StoreList = observer(function StoreList({type}: {type: CashType}) {
  const stores = useLoadable(fetchStoresAround)
  const {value: known} = stores
  // Both a missing value and an empty array end here. fetchCashStores gives `undefined` when
  // loading or reading fails, while an empty array means that the directory was read but held no
  // stations.
  if (!known?.length) {
    return (
      <Screen title={title} contentStyle={styles.message}>
        <Loaded
          of={stores}
          title="Error obteniendo las estaciones de Tindra, reintente recargando la página."
          text=""
          placeholder={<Placeholder />}
        >
          {() => (
            <Retry
              title="Lo sentimos no hemos encontrados estaciones Tindra con el servicio de abono y retiro de OrvelPay"
              text=""
              onPress={stores.load}
            />
          )}
        </Loaded>
      </Screen>
    )
  }
  // The screen's own scrolling is off because LongList does the scrolling. The order is worked out
  // on each render from the current `position.latest`, so the loaded array itself is never
  // re-sorted.
  return (
    <Screen title={title} scrolls={false} margin={0}>
      <LongList
        items={nearestFirst(known, position.latest)}
        keyOf={store => store.code}
        heightOf={() => cardHeight + gap}
        draw={store => <StoreCard store={store} onPress={() => openStore(store, type)} />}
        head={<Outdated of={stores} />}
        onRefresh={stores.load}
        foot={32}
      />
    </Screen>
  )
})

const Placeholder = () => (
  <View aria-busy style={styles.shimmer}>
    {[0, 1, 2, 3].map(index => (
      <ShimmerBox key={index} width="100%" height={100} borderRadius={16} />
    ))}
  </View>
)

/**
 * The list is told that each row takes cardHeight + gap, here 116 + 12 = 128. The card style uses
 * the same two constants as its height and bottom margin; a change to only one side would make the
 * rows drift from their computed positions.
 */
const cardHeight = 116
const gap = 12

/**
 * The heading is an empty string for some stores, and `!!` turns it into `false`: React Native
 * fails on a bare string outside a Text. The distance needs no such check, as an empty string
 * inside a Text is allowed.
 */
const StoreCard = ({store, onPress}: {store: CashStore; onPress: () => unknown}) => (
  <Tap onPress={onPress} reach={0} style={styles.card}>
    <View style={styles.plate}>
      <Picture name="tindra_icon.svg" width={32} height={32} />
    </View>
    <View style={styles.texts}>
      {!!store.heading && (
        <View style={styles.heading}>
          <Badge text={store.heading} color={kitBlue} />
        </View>
      )}
      <Text numberOfLines={2} style={mediumTextStyle(kitNavyText)}>
        {store.name}
      </Text>
      <Text numberOfLines={2} style={captionTextStyle12(kitGreyText)}>
        {store.address}
      </Text>
    </View>
    <Text style={mediumTextStyle(kitBlue)}>{distanceText(store)}</Text>
  </Tap>
)

/**
 * Gets the store as it was when the card was tapped, so the distance in the sheet stays the same
 * even if the location changes while it is open.
 */
async function openStore(store: CashStore, type: CashType): Promise<void> {
  const {name, address, services} = store
  logCashClick('card_clic', 26, 'card_tienda')
  logCashClick('halfModal_interaccion_ver', 68, 'halfModal_tienda')
  // Waits until the sheet is answered. The scan button answers `true`; closing the sheet goes
  // through the same `answer` function.
  const wantsToScan = await ask<boolean>(
    answer => (
      <Sheet onClose={answer} style={styles.sheet}>
        <SheetHeader title={name} />
        <View>
          <Text style={bodyTextStyle16(kitNavyText)}>{address}</Text>
          <Text style={subtitleTextStyle({color: kitGreyText})}>{distanceText(store)}</Text>
        </View>
        <Text style={titleTextStyle16(kitNavyText)}>Servicios en Tienda</Text>
        <View style={styles.services}>
          {services.map(service => (
            <Badge key={service} text={service} color={kitBannerBlue} textColor={kitBlue} />
          ))}
        </View>
        <OrvelButton
          label="Escanear"
          wide
          onPressed={() => answer(true)}
          leadingIcon={({color}) => <Picture name="scan_icon.svg" width={20} height={20} color={color} />}
        />
      </Sheet>
    ),
    'sheet',
  ).answered
  // Closing the sheet without choosing to scan ends here, before the button event is logged.
  if (!wantsToScan) return
  logCashButton('escanerTienda')
  await scanCashCode(type)
}

const styles = StyleSheet.create({
  shimmer: {rowGap: gap},
  message: {alignItems: 'center', justifyContent: 'center', rowGap: 24},
  card: {
    height: cardHeight,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    marginHorizontal: 20,
    marginBottom: gap,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  plate: {padding: 6, borderRadius: 12, backgroundColor: kitBannerBlue},
  texts: {flex: 1, rowGap: 2},
  heading: {alignSelf: 'flex-start'},
  sheet: {padding: 24, rowGap: 16},
  services: {flexDirection: 'row', flexWrap: 'wrap', gap: 12},
})
