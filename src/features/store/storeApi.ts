import {resetToRoute} from '../../design/navigation'
import type {Json} from '../../network/http'
import {moduleEndpoints} from '../../network/moduleEndpoints'
import {storeApiSend, type StoreApiRequest, type StoreApiResponse} from '../../network/storeApi'
import {log} from '../../platform/log'
import {flag, map, or, readableList, record, text, whole, type Read, type Reader} from '../../values/records'
import {productGroups, readStoreLocation, type StoreLocation} from './catalogue/products'

const endpoints = () => moduleEndpoints().store

type Call = {path?: string; timeout?: number; addFirewallCookie?: boolean}

/** One operation of the store's channel; nobody is told of a failure but the caller. */
function send(operation: string, body: Json, {path, addFirewallCookie, ...request}: Call & StoreApiRequest = {}) {
  return storeApiSend(
    {path: path ?? endpoints().channel, restart: () => resetToRoute('/'), ...request},
    {tipoTransaccion: operation, body},
    operation,
    {showError: false, addFirewallCookie},
  )
}

const inner = ({jsonResponse}: StoreApiResponse) => map(jsonResponse.data)

/** What an operation gives, read; nothing after a failure. */
function read<Value>(response: StoreApiResponse, reader: (data: Json) => Value): Value | undefined {
  if (response.hasError) return undefined
  try {
    return reader(inner(response))
  } catch (error) {
    log.error(`[${response.methodFromCall}] unreadable answer: `, error)
    return undefined
  }
}

const packedCatalogue = record({catalogo: text, catalogoCodigo: text, ubicacionData: readStoreLocation})

type CatalogueAnswer = {catalogue?: Read<typeof packedCatalogue>; /** Why there is none. */ message: string}

export async function fetchStoreCatalogue(catalogoId: string): Promise<CatalogueAnswer> {
  const response = await send('CATALOGO_GET', {ambiente: endpoints().code, catalogoId})
  return {catalogue: read(response, ({data}) => packedCatalogue(data)), message: response.errorUserMessage}
}

const storeCoupon = record({
  cuponId: text,
  titulo: text,
  descripcionCupon: text,
  descripcionCuponLarga: text,
  codigoQr: text,
  codigoImagen: text,
  codigoImagenGrande: text,
  porcentajeDescuento: text,
  precioFijo: whole,
  /** One product of each group is needed. */
  productos: productGroups,
  idCanje: text,
  fechaExpiracion: text,
})

const storePromotion = record({
  codigoPromocion: text,
  titulo: text,
  descripcionPromocion: text,
  descripcionPromocionLarga: text,
  codigoImagen: text,
  codigoImagenGrande: text,
  cantidad: or(whole, undefined),
  fechaExpiracion: or(text, ''),
  fechaCreacion: or(text, ''),
  promocionUniversal: or(flag, false),
  productos: productGroups,
})

const campaigns = record({
  promocionesValidasTienda: readableList(storePromotion),
  cuponesValidosTienda: readableList(storeCoupon),
})

export type StoreCoupon = Read<typeof storeCoupon>
export type StorePromotion = Read<typeof storePromotion>
/** What this person may use in this store. */
export type StoreCampaigns = Read<typeof campaigns>

export async function fetchStoreCampaigns(catalogoId: string): Promise<StoreCampaigns | undefined> {
  const body = {ambiente: endpoints().code, catalogoId}
  return read(await send('TELEFONO_VALIDATIENDA_POST', body, {path: endpoints().validation, timeout: 6}), campaigns)
}

const subHomeContent = record({
  recomendaciones: readableList(
    record({titulo: text, orden: whole, activo: flag, productos: readableList(record({sku: text}))}),
  ),
  preguntasFrecuentes: readableList(record({titulo: text, descripcion: text})),
})

export type SubHomeContent = Read<typeof subHomeContent>

export async function fetchSubHomeContent(
  {ubicacionId}: StoreLocation,
  codigoCatalogo: string,
): Promise<SubHomeContent | undefined> {
  const body = {tipoPedido: 'SCAN_GO', ubicacionId, codigoCatalogo}
  const response = await send('USUARIO_CONFIGURACION_SUBHOME', body, {timeout: 6})
  return read(response, ({data}) => subHomeContent(data))
}

const recommendations = record({
  cantidad_a_mostrar: whole,
  recomendaciones: readableList(record({sku: text, orden: whole})),
})

export type Recommendations = Read<typeof recommendations>

/** Also reports which ones were shown. Nothing when the answer can't be read. */
export async function sendRecommendationRequest(
  body: Json,
): Promise<Recommendations | 'TIMEOUT' | 'ERROR' | undefined> {
  const response = await send('USUARIO_RECOMENDACION_CHECKOUT', body, {timeout: 15})
  if (response.hasError) return response.wasTimeout ? 'TIMEOUT' : 'ERROR'
  return read(response, ({data}) => recommendations(map(JSON.parse(text(data))).data))
}

export const createOrder = (order: Json) => send('PEDIDO_CREAR', {ambiente: endpoints().code, ...order})

export const queryOrder = (pedidoId: string) =>
  send('PEDIDO_CONSULTAR', {ambiente: endpoints().code, pedidoId}, {addFirewallCookie: true})

/** An operation's answer inside the channel's. */
export const answerOf = <Value>(response: StoreApiResponse, reader: Reader<Value>) =>
  read(response, ({data}) => reader(data))
