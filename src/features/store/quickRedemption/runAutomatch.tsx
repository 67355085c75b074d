/*
 * Matches the user's position to a store and leads on from there. Stores with the service
 * `scanAndGo` come first: a single one opens with the campaign, several lead to a chooser.
 * Otherwise a till within reach leads to the page for paying there, or to a sheet saying that the
 * campaign is not accepted. With neither, the user reads that no store was found. The campaign
 * comes from `quickRedemption()`, so `begin` must have run before.
 */
import {showMessage} from '@/design/dialogs'
import {openRoute} from '@/design/navigation'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {goToHQ} from '@/session/home'
import type {MapStation} from '@/features/stations'
import {findStoresAround} from '../start/findStoresAround'
import {catalogueCodeForStore, storesWithin200m, stationsWithinStoreRadius} from '../start/nearbyStations'
import {openStore} from '../start/openStore'
import {StoreChooser} from '../start/StoreChooser'
import {AdviceSheet} from '../AdviceSheet'
import {openPayAtTill} from './openPayAtTill'
import {quickRedemption, type Campaign} from './QuickRedemption'
import {
  logNoStore,
  logNoStoreClick,
  logNotInFranchise,
  logPayAtTillView,
  logStoreChooser,
  logStorePicked,
} from './quickRedemptionEvents'

const scanAndGo = '67'
/** Service codes of stores in which the app can only pay. */
const tills = {lumba: '2', express: '66'}

/** Finds the store that the user is in, and opens it with the chosen coupon or promotion. */
export async function runAutomatch(): Promise<void> {
  // Read before the first wait, so that the whole search keeps to one campaign and origin.
  const {campaign, origin} = quickRedemption()
  if (!campaign) return
  const found = await findStoresAround({isSilent: true, others: true})
  if (!found) return
  const {stations, place} = found
  if (!stations) return openPayAtTill()
  // If the user's location is unknown, no store counts as near.
  const nearby = place ? stations : []
  // A store whose own radius contains the user wins over a till, even if the till is closer. With
  // a radius of 0.2 km, a distance of 0.15 counts and 0.3 does not.
  const here = stationsWithinStoreRadius(nearby.filter(({services}) => services.includes(scanAndGo)))
  if (here.length > 1) return chooseStore(here, campaign)
  if (here[0]) return redeemIn(here[0], campaign, origin)
  const [till] = storesWithin200m(
    nearby.filter(({services}) => Object.values(tills).some(code => services.includes(code))),
  )
  return till ? payAtTill(till, campaign) : tellNoStore(campaign)
}

const redeemIn = ({stores}: MapStation, campaign: Campaign, origin: string) =>
  openStore(catalogueCodeForStore(stores[0]?.code), {origin, campaign})

async function chooseStore(stations: MapStation[], campaign: Campaign): Promise<void> {
  const texts = {title: 'Compra en tienda', question: '¿Dónde quieres comprar?'}
  const choice = ask<MapStation>(answer => <StoreChooser {...texts} stations={stations} onAnswer={answer} />, 'sheet')
  logStoreChooser()
  // Closing the sheet without a choice gives `undefined`, and the search ends with no store
  // opened.
  const station = await choice.answered
  if (!station) return
  const {code, name = ''} = station.stores[0] ?? {}
  logStorePicked(catalogueCodeForStore(code), name)
  // Waited for because `requestQuickRedeemLocation` looks at the page in front once the search is
  // over. If the store were not open by then, the permission page would be closed too early.
  await redeemIn(station, campaign, 'CANJERAPIDO')
}

/** Lets the user pay at the till of a franchise store, which may not accept the coupon or promotion. */
function payAtTill({code, services}: MapStation, {kind, businesses}: Campaign): void {
  // An empty list of businesses means no restriction. `['TINDRA']` leads to the sheet, while `[]`
  // and `['TINDRA', 'LUMBA']` lead on to the till.
  if (businesses.length && !businesses.includes('LUMBA')) {
    ask(close => <NotInFranchise kind={kind} station={code} onClose={close} />, 'sheet')
    return logNotInFranchise(code)
  }
  openPayAtTill(services.includes(tills.express) ? 'Tindra Express' : 'Lumba')
  logPayAtTillView(code)
}

const notInFranchise = {
  coupon: {
    title: 'El cupón no aplica en\nesta tienda',
    text: 'Esta tienda no tiene disponible el\nproducto del cupón',
  },
  promotion: {
    title: 'La promoción no aplica en\nesta tienda',
    text: 'Esta tienda no tiene disponible el\nproducto de la promoción',
  },
}

type NotInFranchiseProps = {kind: Campaign['kind']; station: string; onClose: () => void}

/**
 * For a coupon the only labelled button leads home. For a promotion that is the secondary choice,
 * and the main button leads to the other promotions.
 */
function NotInFranchise({kind, station, onClose}: NotInFranchiseProps) {
  const goHome = () => {
    logNotInFranchise(station, 'boton1')
    return goToHQ()
  }
  const common = {...notInFranchise[kind], onClose, picture: 'promotion_unavailable.svg'}
  if (kind === 'coupon') return <AdviceSheet {...common} label="Aceptar" onPress={goHome} />
  return (
    <AdviceSheet
      {...common}
      hasClose
      leaveLabel="Volver al inicio"
      onLeave={goHome}
      label="Ver todas las promociones"
      onPress={() => {
        onClose()
        openRoute('/promotions')
        logNotInFranchise(station, 'boton2')
      }}
    />
  )
}

async function tellNoStore({kind}: Campaign): Promise<void> {
  logNoStore()
  const choice = await showMessage({
    image: <Picture name="no_stores_nearby.svg" height={140} />,
    title: 'No pudimos encontrarte en\nuna tienda',
    message: `Solo podrás utilizar ${kind === 'coupon' ? 'cupones' : 'promociones'}  si\nestás en una tienda`,
    primaryLabel: 'Volver al inicio',
  })
  // Closing the message in another way keeps the user on the current page, and no tap is reported.
  if (choice !== 'primary') return
  logNoStoreClick()
  await goToHQ()
}
