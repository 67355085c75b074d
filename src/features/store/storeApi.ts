/*
 * Sends the store's operations to the back end and reads the results into typed records. The local
 * `ask` supplies the channel's path, and each function adds its operation, body and reader. Some
 * functions hand the whole answer to the caller, who must look at its kind; those that use
 * `resultOf` return just the data, or `undefined`.
 */
import type {Json} from '@/network/http'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askOperation, done, resultOf, isAcceptedOrNoCode} from '@/network/operation'
import {setting} from '@/platform/settings'
import {
  flag,
  isoDate,
  list,
  map,
  optional,
  or,
  orUnreadable,
  record,
  text,
  textOrEmpty,
  whole,
  type Read,
} from '@/values/records'
import {withoutRepetitions} from '@/values/repetitions'
import {productGroups, readStoreLocation, type StoreLocation} from './catalogue/products'

/**
 * A function, so that the endpoints are looked up at each use and not fixed when the module loads.
 */
const endpoints = () => moduleEndpoints().store

/**
 * Takes its options from the fifth parameter of `askOperation`, so the two stay in step; `path` is
 * added for operations outside the usual channel.
 */
type Call = Parameters<typeof askOperation>[4] & {path?: string}

/** Calls one operation of the store's channel. */
const ask = <Result>(
  operation: string,
  body: Json,
  read: (result: unknown, answer: Json) => Result,
  {path = endpoints().channel, ...call}: Call = {},
) => askOperation(path, operation, body, read, call)

const packedCatalogue = record({catalogo: text, catalogoCodigo: text, ubicacionData: readStoreLocation})

export const fetchStoreCatalogue = (catalogoId: string) =>
  ask('CATALOGO_GET', {ambiente: endpoints().code, catalogoId}, result => packedCatalogue(result))

/**
 * `cuponId`, `titulo` and `codigoQr` have no fallback. A coupon that lacks one makes the whole
 * list unreadable, and with it the promotions.
 */
const storeCoupon = record({
  cuponId: text,
  titulo: text,
  descripcionCupon: textOrEmpty,
  descripcionCuponLarga: textOrEmpty,
  codigoQr: text,
  codigoImagen: textOrEmpty,
  codigoImagenGrande: textOrEmpty,
  /** Groups of SKUs. One product of each group is needed. */
  productos: or(productGroups, []),
  fechaExpiracion: orUnreadable(isoDate, ''),
})

/**
 * Needs nothing but its code. `cantidad` falls back to `undefined` and not to 0, so that an absent
 * amount differs from a zero.
 */
const storePromotion = record({
  codigoPromocion: text,
  titulo: textOrEmpty,
  descripcionPromocion: textOrEmpty,
  descripcionPromocionLarga: textOrEmpty,
  codigoImagen: textOrEmpty,
  codigoImagenGrande: textOrEmpty,
  cantidad: or(whole, undefined),
  fechaExpiracion: or(isoDate, ''),
  fechaCreacion: or(isoDate, ''),
  promocionUniversal: or(flag, false),
  productos: or(productGroups, []),
})

/**
 * Neither list has a fallback, so a missing one is a failure and doesn't pass for "no campaigns".
 * Entries that repeat an id are dropped.
 */
const campaigns = record({
  promocionesValidasTienda: (value, at) =>
    withoutRepetitions(list(storePromotion)(value, at), ({codigoPromocion}) => codigoPromocion),
  cuponesValidosTienda: (value, at) => withoutRepetitions(list(storeCoupon)(value, at), ({cuponId}) => cuponId),
})

export type StoreCoupon = Read<typeof storeCoupon>
export type StorePromotion = Read<typeof storePromotion>
/** The coupons and promotions that this user can use in this store. */
export type StoreCampaigns = Read<typeof campaigns>

export async function fetchStoreCampaigns(catalogoId: string): Promise<StoreCampaigns | undefined> {
  const body = {ambiente: endpoints().code, catalogoId}
  const call = {path: endpoints().validation, timeout: 6}
  // The lists stand beside the status code in the answer itself, so the reader ignores its first
  // argument, the result, and takes the second.
  return resultOf(await ask('TELEFONO_VALIDATIENDA_POST', body, (_, answer) => campaigns(answer), call))
}

/**
 * Each section has its own fallback: an unreadable entry empties the section it is in, while the
 * other section is kept.
 */
const subHomeContent = record({
  recomendaciones: orUnreadable(
    list(record({titulo: text, orden: orUnreadable(whole, 0), activo: flag, productos: list(record({sku: text}))})),
    [],
  ),
  preguntasFrecuentes: orUnreadable(list(record({titulo: text, descripcion: textOrEmpty})), []),
})

export type SubHomeContent = Read<typeof subHomeContent>

export async function fetchSubHomeContent(
  {ubicacionId}: StoreLocation,
  codigoCatalogo: string,
): Promise<SubHomeContent | undefined> {
  const body = {tipoPedido: 'SCAN_GO', ubicacionId, codigoCatalogo}
  return resultOf(await ask('USUARIO_CONFIGURACION_SUBHOME', body, result => subHomeContent(result), {timeout: 6}))
}

const recommendations = record({
  cantidad_a_mostrar: optional(whole),
  recomendaciones: list(record({sku: text})),
})

/** Requests recommendations for the cart, or reports which ones were shown. */
export const sendRecommendationRequest = (body: Json) =>
  ask(
    'USUARIO_RECOMENDACION_CHECKOUT',
    body,
    // The result is a text that contains JSON.
    result => recommendations(map(JSON.parse(text(result))).data),
    {timeout: 15},
  )

/**
 * `order` is spread last, so an `ambiente` of its own would replace the one given here.
 */
export const createOrder = (order: Json) => ask('PEDIDO_CREAR', {ambiente: endpoints().code, ...order}, done)

/**
 * An answer without a result is read as an empty object, so callers must expect any field of the
 * state to be absent.
 */
const readOrderState = or(map, {} as Json)

/** Requests the state of an order. */
export function queryOrder(pedidoId: string) {
  // Written with a capital because the shorthand below uses the variable's name as the header's
  // name. Without the setting, no extra headers are sent.
  const Cookie = setting('STORE_FIREWALL_COOKIE')
  return ask('PEDIDO_CONSULTAR', {ambiente: endpoints().code, pedidoId}, result => readOrderState(result), {
    accepts: isAcceptedOrNoCode,
    headers: Cookie ? {Cookie} : undefined,
    // A 403 comes from the firewall, and does not mean that the session has ended.
    statusMeans: {403: 503},
  })
}
