/*
 * Turns the steps of using a campaign into analytics events. Screen views go through logView and
 * the rest through logComponent, with texts and ids taken from describeCampaign so that both kinds
 * of campaign are handled alike. The store's id is read from the module when an event is sent, and
 * is an empty string without an open visit.
 */
import {firebaseGenericTag, type TagParameters} from '@/platform/analytics'
import type {StoreProduct} from '../catalogue/products'
import {logComponent} from '../storeEvents'
import {storeModule} from '../StoreModule'
import {describeCampaign, type StoreCampaign} from './campaign'

/* The analytics events for using a coupon or a promotion in the open store. */

const store = () => ({tienda: storeModule().visit?.catalogueId ?? ''})

/**
 * The properties of the caller come last and would replace a common one of the same name.
 */
const logView = (screen: string, name: string, properties: TagParameters) =>
  firebaseGenericTag('screen_view', {
    screen_class: screen,
    screen_name: `Tienda Transaccion ${name}`,
    funnel_nombre: 'tieTxCan',
    ...store(),
    ...properties,
  })

/**
 * Sends two events, in an order that depends on the kind. A coupon reports the tap on its card and
 * then the view of the screen. A promotion reports the view first and then the tap on its button.
 */
export function logCampaignOpened(campaign: StoreCampaign): void {
  const {kind, id, text} = describeCampaign(campaign)
  if (kind === 'coupon') {
    logComponent('card_clic', 'tieTx', 'card_cuponesCanjeRapido', {...store(), cupon_id: id, cupon_descripcion: text})
  }
  logView('/tieTxCan_seleccion', 'Canje Rápido - Seleccion', {
    tipo: kind === 'coupon' ? 'CUPON' : 'PROMOCION',
    campaña_descripcion: text,
    campaña_id: id,
    listas_sku_cantidad: campaign.productos.length,
  })
  // The coupon's tap was reported above, so what follows is for promotions only.
  if (kind === 'coupon') return
  logComponent('boton_clic', 'tieTx', 'boton_loQuieroPromocion', {
    ...store(),
    boton_cta: 'loQuieroPromocion',
    promocion_id: id,
    promocion_descripcion: text,
  })
}

/* Events for choosing the products from the menu. */

export const logGroupToggled = (isOpen: boolean) =>
  logComponent('boton_clic', 'tieTxCan', 'boton_dropdownComportamiento', {
    ...store(),
    comportamiento: isOpen ? 'EXPANDIR' : 'CONTRAER',
  })

/**
 * Gives a product the same two keys in the events for choosing and for scanning.
 */
const describe = ({sku, nombre}: StoreProduct) => ({producto_sku: sku, producto_nombre: nombre})

export const logProductChosen = (product: StoreProduct) =>
  logComponent('radioButton_clic', 'tieTxCan', 'radioButton_seleccionProducto', {
    ...store(),
    radioButton_cta: 'seleccionProducto',
    ...describe(product),
  })

/**
 * The button's name appears twice, in the component and as boton_cta. The type admits just the two
 * names that the selection sends.
 */
export function logSelectionEnd(campaign: StoreCampaign, button: 'continuarAlCarro' | 'agregarOtrosProductos'): void {
  const {id, text} = describeCampaign(campaign)
  logComponent('boton_clic', 'tieTxCan', `boton_${button}`, {
    ...store(),
    boton_cta: button,
    campaña_id: id,
    campaña_descripcion: text,
  })
}

/**
 * The component is the same for both kinds, and only boton_cta tells a coupon from a promotion.
 */
export const logSelectionLeft = (campaign: StoreCampaign) =>
  logComponent('boton_clic', 'tieTxCan', 'boton_volverAtras', {
    ...store(),
    boton_cta: describeCampaign(campaign).kind === 'coupon' ? 'volverAtras' : 'volverAtrasPromocion',
  })

/* Events for scanning the products of the shelves. */

const idOf = (campaign: StoreCampaign) => ({campana_id: describeCampaign(campaign).id})

/**
 * The scanning events send the id as campana_id, whereas those for choosing from the menu use
 * campaña_id. These are two separate keys for whoever reads the data, so a change to one doesn't
 * carry over to the other.
 */
export const logIntro = (campaign: StoreCampaign) =>
  logView('tieTxCan_onboardingCanjeRapidoEscaner', 'Canje Rapido - Onboarding Canje Rapido Escaner', idOf(campaign))

/**
 * Unlike the view of the same page, this click carries no store id, since it doesn't go through
 * logView.
 */
export const logIntroDone = (campaign: StoreCampaign) =>
  logComponent('boton_clic', 'tieTxCan', 'onboardingCanjeRapidoEscaner_cRaEscanearProductos', {
    boton_cta: 'cRaEscanearProductos',
    ...idOf(campaign),
  })

export const logScanner = (campaign: StoreCampaign) =>
  logView('tieTxCan_escanerProductosCanjeRapido', 'Canje Rapido - Escaner Productos', idOf(campaign))

/**
 * Here the kind changes the component's name as well as boton_cta. The event is shared by the
 * detail screen and the scanner's overlay, as both show the same picture.
 */
export function logDetailOpened(campaign: StoreCampaign): void {
  const button = describeCampaign(campaign).kind === 'coupon' ? 'verDetalleCupon' : 'verDetallePromocion'
  logComponent('boton_clic', 'tieTxCan', `boton_${button}`, {...store(), boton_cta: button})
}

/**
 * Fixes the event and the modal, and returns the function that is called later with campaign and
 * product. The three loggers below are made this way.
 */
const logModal = (event: string, modal: string) => (campaign: StoreCampaign, product: StoreProduct) =>
  logComponent(event, 'tieTxCan', modal, {...describe(product), ...idOf(campaign)})

export const logProductFound = logModal('modal_informacion_ver', 'modalProductoEncontrado')
export const logOtherProduct = logModal('modal_error_ver', 'modalProductoNoAplica')
/**
 * Same modal as the line above, but with the event for a click, so that showing and closing can be
 * told apart.
 */
export const logOtherProductClosed = logModal('modal_error_clic', 'modalProductoNoAplica')

/**
 * Written out because it adds boton_cta, which logModal has no place for. It belongs to the same
 * modal as logProductFound.
 */
export const logProductAdded = (campaign: StoreCampaign, product: StoreProduct) =>
  logComponent('modal_informacion_clic', 'tieTxCan', 'modalProductoEncontrado', {
    ...describe(product),
    ...idOf(campaign),
    boton_cta: 'cRaAgregarAlCarro',
  })

/* Events for the user's coupons on the store's home. */

export const logCouponsShown = (count: number) =>
  logComponent('carga_componente_ok', 'tieTx', 'banner_cupones', {cupones_cantidad: count, ...store()})

/**
 * Names the same banner as the event for showing it, so the two can be compared to see how often
 * it is opened.
 */
export const logCouponsOpened = () =>
  logComponent('boton_clic', 'tieTx', 'banner_cupones', {...store(), boton_cta: 'verCupones'})
