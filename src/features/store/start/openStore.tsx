/*
 * Opens a store: it loads the catalogue, makes a visit of it, enters that visit in `storeModule`
 * and shows the welcome page, the home, the cart or a campaign. `openStationStore` is the way in
 * for a station's code, which it turns into a catalogue id. `loadStore` returns a visit or a text
 * that stands for a failure, and `openStore` sorts these out. The visit must be entered before
 * `showStoreHome`, which shows the module's current store.
 */
import {showMessage} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {ask} from '@/design/questions'
import {reasonOf} from '@/network/operation'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {log} from '@/platform/log'
import {hasNoPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {rememberPerson} from '@/session/perUser'
import type {CatalogMode, ModuleType, RedeemType} from '@/values/enumerations'
import {openCart} from '../cart/openCart'
import {installCatalogue} from '../catalogue/Catalogue'
import {storeTag} from '../catalogue/products'
import {redeemCampaign} from '../quickRedemption/redeemCampaign'
import {storeScreens} from '../routes'
import {readWelcomePageCount} from '../scanAndGo/welcomePage'
import {storeModule} from '../StoreModule'
import {fetchStoreCatalogue} from '../storeApi'
import {logError} from '../storeEvents'
import {StoreVisit} from '../StoreVisit'
import {CampaignNotInStore, logNotInStore} from './CampaignNotInStore'
import {catalogueCodeForStore} from './nearbyStations'
import {showStoreHome} from './showStoreHome'
import {logStartStoreOrderFromMap} from './storeStartEvents'
import {tellStoreNotLoaded, tellStartFailure, tryAgain} from './tellStartFailure'

/**
 * `campaign` and `showsCart` decide what `openStore` shows; the other fields go to the module as
 * the entry of the visit.
 */
export type StoreStart = {
  kind?: ModuleType
  mode?: CatalogMode
  /** Where the user came from, for example "LAUNCHER". */
  origin?: string
  locationCase?: string
  /** The coupon or promotion that the user wants to use. */
  campaign?: {kind: RedeemType; id: string}
  /** Continues with the cart of the present visit. */
  showsCart?: boolean
}

/** Opens the store of a station by its `CodigoTienda`. */
export async function openStationStore(storeCode: number | undefined, start: StoreStart = {}): Promise<void> {
  // Sent before the checks below, so it also counts attempts that end for lack of a store or a
  // payment method. Looking at a store in 'readOnly' mode doesn't count as starting an order.
  if (start.mode !== 'readOnly') logStartStoreOrderFromMap()
  if (storeCode === undefined) return log.debug('[openStationStore] a station without a store')
  if (hasNoPaymentMethod()) {
    await showMessage({
      message: 'No tienes metodos de pago disponibles, debes agregar al menos uno',
      primaryLabel: 'Entendido',
    })
    return
  }
  const {locationCase} = storeModule().search
  // `start` is spread last, so a caller's `kind` or `locationCase` wins over these defaults.
  return openStore(catalogueCodeForStore(storeCode), {kind: 'clickAndCollect', locationCase, ...start})
}

/** Loads a store and opens its home. */
export async function openStore(catalogueId: string, {campaign, showsCart, ...entry}: StoreStart = {}): Promise<void> {
  const module = storeModule()
  if (!module.start()) return tellStartFailure()
  // Loads the code of the pages in parallel. If that fails it is loaded again when a page opens.
  storeScreens.fetch().catch(() => {})
  // Taken before the load, and asked after it and again after the cart is back, so that a store
  // requested by one person doesn't open for another.
  const isSamePerson = rememberPerson()
  const fetched = await fetchOnPage(() => loadStore(catalogueId), 'Tindra')
  if (!fetched || !isSamePerson()) return
  const {answer: loaded} = fetched
  // 'damaged' is a string too, so it must be tested before the general case. An empty reason is
  // logged as `tryAgain`, but passed on empty, because `tellStoreNotLoaded` then adds the title
  // about the connection.
  if (loaded === 'damaged') return tellDamaged()
  if (typeof loaded === 'string') {
    logError(loaded || tryAgain)
    return tellStoreNotLoaded(loaded)
  }
  // Once the visit is entered, cart, campaigns and content load side by side and the home doesn't
  // wait for them. The cart is awaited just for `showsCart`, and the campaigns just for
  // `campaign`.
  module.enter(loaded, entry)
  const cartIsBack = loaded.restoreCart()
  const campaigns = loaded.campaigns.load()
  void loaded.content.load()
  const {origin, locationCase} = module.entry
  AmplitudService.logEvent('inicioTiendaSG', {
    inicio_origen: origin,
    caso_ubicacion_origen: locationCase,
    tienda_codigo: loaded.store.ubicacionId,
  })
  // Takes precedence over `campaign`, which is not looked at on this path. The home is shown first
  // and the cart after it.
  if (showsCart) {
    await cartIsBack
    if (!isSamePerson()) return
    showStoreHome()
    return openCart('CATALOGO')
  }
  if (!campaign && module.entry.kind === 'scanGo' && (await readWelcomePageCount()) > 0) {
    firebaseGenericTag('tindra_sg_onboarding', {codigo_tienda: storeTag(loaded.store)})
    openRoute('/tindra/bienvenida')
  } else {
    showStoreHome()
  }
  if (!campaign) return firebaseGenericTag('tindra_sg_home', {codigo_tienda: storeTag(loaded.store)})
  // Taken before the wait for the campaigns, to remember which page is in front now. If the user
  // has moved on by then, the campaign doesn't interrupt the other page.
  const home = pageInFront()
  await campaigns
  if (await home.isBackInFront()) await findCampaign(loaded, campaign)
}

/** Tells the user that the catalogue can't be read. */
async function tellDamaged(): Promise<void> {
  const reason = 'Lo sentimos no pudimos lograr copiar la ultima versión del catalogo'
  logError(reason)
  await showMessage({title: 'Tuvimos un problema de conexión', message: `😕 ${reason}`, primaryLabel: 'Entendido'})
}

/** Returns the visit, or the reason for a failure, which may be empty. */
async function loadStore(catalogueId: string): Promise<StoreVisit | string> {
  const answer = await fetchStoreCatalogue(catalogueId)
  if (answer.kind !== 'answer') return reasonOf(answer)
  const packed = answer.data
  // An error while installing the catalogue or building the visit becomes 'damaged' and doesn't
  // reach the caller. A catalogue that can be read but has no menus or categories is a failure
  // with a text of its own, which the user gets to see.
  try {
    const catalogue = await installCatalogue(packed.catalogo)
    if (!catalogue.menus.length) return 'Ocurrio un error, sin menu disponibles'
    if (!catalogue.categories.length) return 'Ocurrio un error, sin categorías disponibles'
    const {catalogoCodigo: catalogueCode, ubicacionData: store} = packed
    return new StoreVisit({catalogueId, catalogueCode, store, catalogue})
  } catch (error) {
    log.error('Exception on createDatabaseFromBytes: ', error)
    logError(`Exception on createDatabaseFromBytes: ${String(error)}`)
    return 'damaged'
  }
}

async function findCampaign(visit: StoreVisit, wanted: NonNullable<StoreStart['campaign']>): Promise<void> {
  // `value` is a snapshot, so a retry has to call this function again to see the new campaigns.
  // `load` is used apart from its object and must work without `this`.
  const {value: campaigns, load} = visit.campaigns
  const {kind, id} = wanted
  // If the campaigns could not be loaded, the store may still accept this one.
  if (!campaigns) {
    const choice = await showMessage({
      title: 'Tuvimos un problema de conexión',
      message: tryAgain,
      primaryLabel: 'Reintentar',
      secondaryLabel: 'Cerrar',
    })
    if (choice !== 'primary') return
    // If the campaigns are still missing after the new load, the question returns, until the user
    // closes it or cancels the wait.
    if (await fetchOnPage(load, 'Tindra')) await findCampaign(visit, wanted)
    return
  }
  const found =
    kind === 'coupon'
      ? campaigns.cuponesValidosTienda.find(({cuponId}) => cuponId === id)
      : campaigns.promocionesValidasTienda.find(({codigoPromocion}) => codigoPromocion === id)
  if (found) return redeemCampaign(found)
  ask(answer => <CampaignNotInStore kind={kind} id={id} onClose={answer} />)
  logNotInStore('modal_informacion_ver', id)
}
