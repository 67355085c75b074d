/*
 * Answers the requests that the app makes during a visit to a store: the catalogue, the campaigns,
 * the start page and further recommendations. The first three look up the store and refuse an
 * unknown one. Recommendations are the only part with a memory: the SKUs offered for an
 * `evento_id` are kept with the user, so that a later report about them can be checked.
 */
import {list, or, record, text, whole} from '@/values/records'
import {isValid, promotions} from '../loyalty'
import {accepted} from '../server/answers'
import type {Answer, UserCall} from '../server/feature'
import {packedCatalogue} from './catalogueFile'
import {skuOf} from './goods'
import {locationOf, storeAt, storeWith} from './stores'

declare module '../server/users' {
  interface User {
    /** Recommended SKUs, by `evento_id`. */
    recommended: Map<string, string[]>
  }
}

/** Responses of the store's channel have a status code inside `data`, too. */
export const done = (data: unknown): Answer => accepted({statusCode: '200', data})
/**
 * Goes through `accepted` like a success, so a client has to look at `statusCode` in the body to
 * notice a refusal.
 */
export const declined = (userMessage: string, statusCode = '404'): Answer => accepted({statusCode, userMessage})

const unknownStore = 'No encontramos esta tienda.'

export function sendCatalogue({read}: UserCall) {
  const {catalogoId} = read({ambiente: text, catalogoId: text})
  // The store is found by its catalogue here and in `getCampaigns`, but by its location in
  // `getSubHome`. The two ids go to different lookups.
  const site = storeWith(catalogoId)
  if (!site) return declined(unknownStore)
  return done({catalogo: packedCatalogue(), catalogoCodigo: 'TINDRA-1', ubicacionData: locationOf(site)})
}

/** Returns the coupons and promotions that the user can use in this store. */
export function getCampaigns({user, read, now}: UserCall) {
  const {catalogoId} = read({catalogoId: text})
  if (!storeWith(catalogoId)) return declined(unknownStore)
  // Coupons and promotions both carry this list of companies, so one test serves the two.
  const isHere = ({codigoEmpresa_validacion: companies}: {codigoEmpresa_validacion: string[]}) =>
    companies.includes('TINDRA')
  // Coupons are checked against the present time here. Promotions need no such check below,
  // because `promotions` is given the time itself.
  const counts = (coupon: (typeof user.coupons)[number]) => isHere(coupon) && isValid(coupon, now())
  // Does not use `done`, because these lists stand beside `statusCode` and not inside `data`.
  return accepted({
    statusCode: '200',
    cuponesValidosTienda: user.coupons.filter(counts).map(coupon => ({
      cuponId: coupon.cuponId,
      titulo: coupon.TituloCupon,
      descripcionCupon: coupon.DescripcionCupon,
      descripcionCuponLarga: coupon.DescripcionCuponLarga,
      codigoQr: coupon.CodigoQrCupon,
      codigoImagen: coupon.CodigoImagen,
      codigoImagenGrande: coupon.CodigoImagenGrande,
      porcentajeDescuento: '0',
      precioFijo: 0,
      productos: coupon.productos,
      idCanje: coupon.cuponId,
      fechaExpiracion: coupon.FechaExpiracion,
    })),
    promocionesValidasTienda: promotions(now())
      .filter(isHere)
      .map(promotion => ({
        codigoPromocion: promotion.codigoPromocion,
        titulo: promotion.TituloPromocion,
        descripcionPromocion: promotion.DescripcionPromocion,
        descripcionPromocionLarga: promotion.DescripcionPromocionLarga,
        codigoImagen: promotion.CodigoImagen,
        codigoImagenGrande: promotion.CodigoImagenGrande,
        fechaExpiracion: promotion.FechaExpiracion,
        fechaCreacion: promotion.FechaCreacion,
        promocionUniversal: false,
        productos: promotion.productos,
      })),
  })
}

const favourites = ['Café latte', 'Medialuna', 'Italiano', 'Sándwich ave palta', 'Muffin de chocolate', 'Papas fritas']
const light = ['Ensalada césar', 'Wrap de pollo', 'Jugo verde', 'Ensalada de frutas', 'Wrap vegetariano']

const questions: [title: string, answer: string][] = [
  ['¿Cómo retiro mi pedido?', 'Muestra el código de tu pedido en el mesón. Te avisamos en la app cuando esté listo.'],
  ['¿Puedo cambiar mi pedido?', 'Mientras no lo hayas pagado, sí. Después, acércate al mesón y te ayudamos.'],
  ['¿Con qué puedo pagar?', 'Con las tarjetas que tengas en la app y con tu cuenta Orvel Pay.'],
  ['¿Necesitas más ayuda?', 'Llámanos y te atendemos a cualquier hora.'],
]

/**
 * The list with `orden` 2 comes before the one with `orden` 1, so the position in the array does
 * not tell the rank.
 */
export function getSubHome({read}: UserCall) {
  const {ubicacionId} = read({tipoPedido: text, ubicacionId: text, codigoCatalogo: text})
  if (!storeAt(ubicacionId)) return declined(unknownStore)
  return done({
    recomendaciones: [recommend(2, 'Algo liviano', light), recommend(1, 'Los favoritos de la tienda', favourites)],
    preguntasFrecuentes: questions.map(([titulo, descripcion]) => ({titulo, descripcion})),
  })
}

/**
 * Ids count from 1 within each list, so the same id means different products in the two lists. Use
 * `sku` to identify a product.
 */
const recommend = (orden: number, titulo: string, names: string[]) => ({
  titulo,
  orden,
  activo: true,
  productos: names.map((name, index) => ({id: index + 1, sku: skuOf(name)})),
})

/**
 * Candidates for `recommendMore`, in the order in which they are offered.
 */
const cravings = [
  'Galleta con chips',
  'Alfajor de manjar',
  'Brownie',
  'Helado de vainilla',
  'Medialuna',
  'Papas fritas',
]

/** Version 0 requests products that are not in the cart yet. Version 1 reports which of them were shown. */
export function recommendMore({user, read}: UserCall) {
  const {version, evento_id, carro, skus_recomendados_mostrados} = read({
    version: whole,
    evento_id: text,
    ubicacion_id: text,
    carro: list(record({sku: text, cantidad: whole})),
    skus_recomendados_mostrados: or(list(text), []),
  })
  if (version === 1) {
    // Is undefined if nothing was recommended for this `evento_id`. Any reported SKU is then
    // refused with 409, while an empty report passes, since `every` is true for an empty list.
    const known = user.recommended.get(evento_id)
    const isKnown = skus_recomendados_mostrados.every(sku => known?.includes(sku))
    // An accepted report gets the same shape of answer as a request, with no products in it.
    return isKnown ? getRecommended([]) : declined('No recomendamos estos productos.', '409')
  }
  // Every version other than 1 is treated as a request. Quantities in the cart do not matter: one
  // unit is enough to leave a product out.
  const taken = new Set(carro.map(({sku}) => sku))
  // Filtering keeps the order of `cravings`. A cart with a Medialuna leaves the five others.
  const skus = cravings.map(skuOf).filter(sku => !taken.has(sku))
  // A repeated request with the same `evento_id` replaces the earlier list, so reports are checked
  // against the latest one.
  user.recommended.set(evento_id, skus)
  return getRecommended(skus)
}

/**
 * `data` is a string of JSON here, with another `data` inside, so a client must parse it a second
 * time. Up to six products are sent although `cantidad_a_mostrar` is 4, and `orden` starts at 0.
 */
const getRecommended = (skus: string[]) =>
  done(JSON.stringify({data: {cantidad_a_mostrar: 4, recomendaciones: skus.map((sku, orden) => ({sku, orden}))}}))
