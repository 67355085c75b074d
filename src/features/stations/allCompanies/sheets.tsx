/*
 * Shows the details of one station from the map in one of three sheets: for fuel, for charging or
 * for its store. Each sheet is opened through ask, and the answer callback reaches it as onClose,
 * so closing a sheet is what answers the question. The station brings its own record, while the
 * bloc supplies the price, the filter options and the distance from the person's place. A sheet
 * that leads elsewhere, to the charging sheet, a pending payment or the store, first closes itself
 * and then starts the next step.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {InlineLink} from '@/design/controls/InlineLink'
import {CardRow} from '@/design/lists/CardRow'
import {Loaded} from '@/design/loading/Loaded'
import {useLoadable} from '@/design/loading/useLoadable'
import {openOver} from '@/design/navigation'
import {Notice} from '@/design/notices/Notice'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBannerBlue, kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {
  bodyTextStyle14,
  boldTextStyle,
  buildTextStyle,
  captionTextStyle12,
  mediumTextStyle,
  mediumTextStyle12,
} from '@/design/text'
import {log} from '@/platform/log'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {appRemoteSettings} from '@/session/remoteSettings'
import {distanceText} from '@/values/distance'
import {rendered} from '@/values/records'
import {decimalText, pesos} from '@/values/thousands'
import {owesForCharge, settlePendingCharge} from '@/features/ev'
import {openStationStore} from '@/features/store'
import {TagChip} from '../cards/summary'
import {getStation, initDBs} from '../data'
import {ElectroDetailView} from '../detail/ElectroDetailView'
import {OpenWithControl} from '../directions/OpenWithControl'
import {logChargersOpened, logStoreCatalogueTap, logStoreChosenToOrder} from './events'
import type {MapBloc} from './MapBloc'
import {formatStationAddress, services, type MapStation} from './mapStations'
import {ReachNotice, reachOf} from './OrderAhead'
import {WorldType} from '@/values/enumerations'

type StationProps = {station: MapStation; bloc: MapBloc}

export const openFuelStationCard = (station: MapStation, bloc: MapBloc) =>
  ask(answer => <FuelStationCard station={station} bloc={bloc} onClose={answer} />, 'sheet').answered

/**
 * The fuel station card calls this too, with the same station record, when its charging chip is
 * tapped.
 */
export const openEvStationSheet = (station: MapStation, bloc: MapBloc) =>
  ask(answer => <EvStationSheet station={station} bloc={bloc} onClose={answer} />, 'sheet').answered

/** `isFromStore` means that the user has opened the map to choose a store: leaving the store then closes the map, too. */
export const openStoreDetailSheet = (station: MapStation, bloc: MapBloc, isFromStore: boolean) =>
  ask(answer => <StoreDetailSheet station={station} bloc={bloc} isFromStore={isFromStore} onClose={answer} />, 'sheet')
    .answered

const Title = ({children}: {children: string}) => (
  <Heading size={14} weight={500} color={kitGreyText}>
    {children}
  </Heading>
)

/**
 * The frame undoes the side padding of the sheet and the inner view puts it back, so the row
 * reaches the sheet's edges while its first chip lines up with the text above.
 */
const Chips = ({children}: {children: ReactNode}) => (
  <CardRow style={styles.chipsFrame}>
    <View style={styles.chips}>{children}</View>
  </CardRow>
)

const Chip = ({children}: {children: ReactNode}) => (
  <View style={styles.chip}>
    <Text style={bodyTextStyle14(kitNavyText)}>{children}</Text>
  </View>
)

/**
 * The route starts from the place searched for on the map. The coordinates and the written address
 * both come from the station, so all three sheets lead to the same point for the same record.
 */
const Directions = ({station, bloc}: StationProps) => (
  <OpenWithControl
    from={bloc.place.searched}
    latitude={station.latitude}
    longitude={station.longitude}
    destination={formatStationAddress(station)}
  />
)

type SheetProps = StationProps & {onClose: () => void}

const FuelStationCard = observer(function FuelStationCard({station, bloc, onClose}: SheetProps) {
  // Zero means that there is no price to tell, and the whole price block is then left out. Its
  // picture is named after the fuel without spaces and in lower case, so 'Gas 93' asks for
  // lib/assets/gas93.png.
  const price = bloc.priceOf(station)
  // Undefined means that no distance is known. The check further down compares with undefined,
  // because a plain truth test would also treat a distance of 0 as unknown.
  const km = bloc.place.kmTo(station)
  const {services: offers, stores, products, types} = bloc.options
  // The codes of a station don't tell which filter group they belong to, so all four groups are
  // searched as one list. If two groups share a code, the earlier group in this list gives the
  // label.
  const known = [...offers, ...stores, ...products, ...types]
  // Station codes are strings, so the option's code is turned into one before comparing. A code
  // that no option knows becomes an empty array, which flatMap drops: with only '5' known, ['5',
  // '99'] gives one chip.
  const offered = station.services.flatMap(code => known.find(option => String(option.code) === code) ?? [])
  const openCharging = async () => {
    logChargersOpened(station)
    // The card closes before the charging sheet opens, so the two don't lie on top of each other.
    onClose()
    await openEvStationSheet(station, bloc)
  }
  // Price entries are keyed by their position, since the product that could name them may be
  // missing. A missing price and a price of 0 both show as a dash. The charging service becomes a
  // button only while the remote setting evOnMap is on; otherwise it is a plain chip with its
  // label, like the other services.
  return (
    <Sheet onClose={onClose} label={formatStationAddress(station)} hasHandle style={styles.sheet}>
      <View style={styles.row}>
        <View style={styles.stretch}>
          {km !== undefined && (
            <Text
              style={buildTextStyle({color: kitBlue, size: 20, weight: 500})}
            >{`${distanceText(km)} de distancia`}</Text>
          )}
          <Text style={captionTextStyle12(kitGreyText)}>{formatStationAddress(station)}</Text>
        </View>
        {price > 0 && (
          <View style={styles.end}>
            <Text style={buildTextStyle({color: kitNavyText, size: 18, weight: 500})}>
              {`${pesos(price)} `}
              <Text style={captionTextStyle12(kitGreyText)}>lt</Text>
            </Text>
            <Picture
              name={`lib/assets/${bloc.fuelName.replaceAll(' ', '').toLowerCase()}.png`}
              height={28}
              width={44}
            />
          </View>
        )}
      </View>
      {station.prices.length > 0 && (
        <>
          <Title>Productos</Title>
          <Chips>
            {station.prices.map(({product, price}, index) => (
              <Chip key={index}>
                {product && `${product}   `}
                <Text style={boldTextStyle(kitNavyText)}>{price ? pesos(price) : '-'}</Text>
              </Chip>
            ))}
          </Chips>
        </>
      )}
      {offered.length > 0 && (
        <>
          <Title>Servicios</Title>
          <Chips>
            {offered.map(({code, label}) =>
              String(code) === services.ev && appRemoteSettings.evOnMap ? (
                <Tap key={code} onPress={openCharging} style={[styles.chip, styles.evChip]} reach={0}>
                  <Text style={mediumTextStyle(kitBlue)}>Ir a Ambrel</Text>
                </Tap>
              ) : (
                <Chip key={code}>{label}</Chip>
              ),
            )}
          </Chips>
        </>
      )}
      <Directions station={station} bloc={bloc} />
    </Sheet>
  )
})

/** Returns the number in a station's code. The codes of chargers in town begin with a word. */
const siteOf = ({code}: MapStation) => Number(code.replace(/\D/g, ''))

const EvStationSheet = observer(function EvStationSheet({station, bloc, onClose}: SheetProps) {
  // Starts as false, so the payment notice stays hidden until the answer says that something is
  // owed.
  const [owes, setOwes] = useState(false)
  const km = bloc.place.kmTo(station)
  // The empty dependency list asks once for each opening of the sheet, not at every render. The
  // void keeps the promise from being returned to React, which accepts only a cleanup function
  // from an effect.
  useEffect(() => void owesForCharge().then(setOwes), [])
  const site = useLoadable(async () => {
    // The station is looked up by the digits of its code alone: a word followed by 12 gives 12,
    // and a code without digits gives 0. The lookup is a function because it may run twice, before
    // and after the databases are filled.
    const find = () => getStation(siteOf(station), WorldType.electromobility)
    // The chargers are only stored with the first visit to the stations map, so they may have to be loaded first.
    return (await find()) ?? (await initDBs().then(find))
  })
  // The address, the notice and the directions don't wait for the chargers: only the part inside
  // Loaded depends on the lookup, so the sheet is of use while that is still running.
  return (
    <Sheet onClose={onClose} label={formatStationAddress(station)} hasHandle above={120} style={styles.sheet}>
      <View style={styles.line}>
        {km !== undefined && (
          <Text
            style={buildTextStyle({color: kitNavyText, size: 18, weight: 500})}
          >{`${decimalText(km, 1, 1)} km de distancia`}</Text>
        )}
        <View style={styles.kind}>
          <Text style={mediumTextStyle12(kitWhite)}>{station.isUrbanCharger ? 'Urbano' : 'Estación de Servicio'}</Text>
        </View>
      </View>
      <Text style={bodyTextStyle14(kitGreyText)}>{formatStationAddress(station)}</Text>
      {owes && <PendingPaymentNotice onClose={onClose} />}
      <Title>Cargadores</Title>
      <Loaded of={site} title="No fue posible obtener los cargadores de esta estación">
        {site => <ElectroDetailView station={site} tellsSpeed />}
      </Loaded>
      <Directions station={station} bloc={bloc} />
    </Sheet>
  )
})

function PendingPaymentNotice({onClose}: {onClose: () => void}) {
  const pay = () => {
    // Closes the charging sheet first, so that whatever the settlement shows isn't opened above
    // it. The settlement is started without waiting for its end.
    onClose()
    void settlePendingCharge()
  }
  return (
    <Notice kind="warning">
      Tienes un pago pendiente. <InlineLink text="Regularízalo" onPress={pay} /> y podrás cargar tu auto.
    </Notice>
  )
}

/**
 * The services that are shown as being inside the store, by service code. Numeric keys of an
 * object are strings at run time, so the station's code '5' finds 'Baños'. A code that isn't
 * listed here gets no chip on the store sheet.
 */
const inStore: Record<string, string> = {4: 'Cajeros', 5: 'Baños', 46: 'Wi-Fi'}

const StoreDetailSheet = observer(function StoreDetailSheet({
  station,
  bloc,
  isFromStore,
  onClose,
}: SheetProps & {isFromStore: boolean}) {
  // The user may change the location permission outside the app. Opened again, the sheet has the new state.
  useEffect(() => afterLifecycleChange.add(state => state !== 'resumed' && onClose()), [onClose])
  // Only the first store of the station is shown. The list may be empty, which leaves store
  // undefined, hence the optional access in the title, the label and the handler below.
  const [store] = station.stores
  const km = bloc.place.kmTo(station)
  // Decides which button the sheet ends with. 'far' and 'notFound' allow only a look at the store,
  // 'near' allows an order, and with any other value the order button is there but has no handler.
  const reach = reachOf(station, bloc.place)
  const offered = station.services.filter(code => inStore[code])
  // Returns a press handler for one of the two modes, so start(true) while rendering opens nothing
  // yet.
  const start = (readOnly: boolean) => () => {
    // Without a code there is no store to open. The check comes before onClose, so the sheet then
    // stays open and no event is logged.
    if (store?.code === undefined) return log.debug('[StoreDetailSheet] a station without a store')
    onClose()
    const open = () => openStationStore(store.code, {origin: 'MAPA', mode: readOnly ? 'readOnly' : 'interactive'})
    // If the map was opened to choose a store, the store is opened directly; otherwise openOver is
    // given the opening function to run. Passing open() there instead would start the store before
    // openOver has any say.
    void (isFromStore ? open() : openOver(open))
    // The two modes are counted as different events, and only the one for an order carries the
    // store's code.
    if (readOnly) logStoreCatalogueTap()
    else logStoreChosenToOrder(store.code)
  }
  return (
    <Sheet onClose={onClose} label={store?.name} style={styles.sheet}>
      {!!station.heading && <TagChip text={station.heading} />}
      <SheetHeader title={store?.name ?? ''} />
      <Text style={bodyTextStyle14(kitGreyText)}>
        {`${rendered(station.address)} ${rendered(station.commune)}`.trim()}
      </Text>
      {km !== undefined && <Text style={mediumTextStyle(kitBlue)}>{distanceText(km)}</Text>}
      <ReachNotice reach={reach} place={bloc.place} />
      {offered.length > 0 && (
        <>
          <Title>Servicios en tienda</Title>
          <Chips>
            {offered.map(code => (
              <Chip key={code}>{inStore[code]}</Chip>
            ))}
          </Chips>
        </>
      )}
      <Directions station={station} bloc={bloc} />
      {reach === 'far' || reach === 'notFound' ? (
        <OrvelButton wide label="Explorar tienda" style={OrvelButtonStyle.outlined} onPressed={start(true)} />
      ) : (
        <OrvelButton wide label="Comenzar pedido" onPressed={reach === 'near' ? start(false) : undefined} />
      )}
    </Sheet>
  )
})

/**
 * The -20 margin of chipsFrame and the 20 of padding in chips both mirror the sheet's side padding
 * of 20. The three numbers have to change together, or the chips no longer line up with the text.
 */
const styles = StyleSheet.create({
  stretch: {flex: 1},
  sheet: {rowGap: 12, paddingHorizontal: 20, paddingTop: 16, paddingBottom: 24},
  row: {flexDirection: 'row', columnGap: 12},
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8},
  end: {alignItems: 'flex-end', rowGap: 4},
  chipsFrame: {marginHorizontal: -20, flexGrow: 0},
  chips: {flexDirection: 'row', columnGap: 10, paddingHorizontal: 20},
  chip: {paddingHorizontal: 16, paddingVertical: 10, borderWidth: 1, borderColor: kitCardBorder, borderRadius: 16},
  evChip: {backgroundColor: kitBannerBlue},
  kind: {paddingHorizontal: 10, paddingVertical: 3, borderRadius: 12, backgroundColor: kitBlue},
})
