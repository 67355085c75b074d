/*
 * Lists the articles that points can buy, and exchanges points for one of them. A malformed order
 * ends in an error 400, while an order that reaches `spendPoints` is answered with a
 * `codigoRespuesta`, where 4 means success. Points are taken through `movePoints`, so the balance
 * and the history change together.
 */
import {list, record, text, whole} from '@/values/records'
import {accepted, HttpError} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {articlesBy, catalogue, categories, toProduct, type CatalogueArticle} from './catalogue'
import {giveCoupon} from './coupons'
import {movePoints} from './points'

/** The points catalogue. */
export const redemptions: Feature = {
  user: {
    'POST people telefono/personas/catalogoconsulta': getCatalogue,
    'POST people telefono/personas/canje': redeem,
  },
}

function getCatalogue({user, read, now}: UserCall) {
  const products = articlesBy(read({tipoOrden: text}).tipoOrden).map(article => toProduct(article, now()))
  return accepted({
    tipoFidelidad: String(user.programme),
    codigoFidelidadUsuario: user.programme,
    saldo: user.points,
    catalogo: products,
    cantidadProductos: products.length,
    categorias: categories,
  })
}

const line = record({codigoProducto: text, versionProducto: whole, cantidad: whole})

function redeem(call: UserCall) {
  const {datosVenta} = call.read({datosVenta: record({detallesVenta: list(line)})})
  const [wanted, ...others] = datosVenta.detallesVenta
  // The app redeems one product at a time.
  if (!wanted || others.length || wanted.cantidad !== 1) throw new HttpError(400)
  // The version has to match too. An order with another version finds no article and gets the same
  // code 2 as a sold-out one.
  const article = catalogue.find(({code, version}) => {
    return code === wanted.codigoProducto && version === wanted.versionProducto
  })
  return accepted(spendPoints(call, `canje-${call.now()}`, article))
}

/**
 * The checks run before anything changes, so codes 1 to 3 leave the user's points and coupons as
 * they were. On success `id` names both the movement and the transaction in the response.
 */
function spendPoints({user, now}: UserCall, id: string, article: CatalogueArticle | undefined) {
  if (user.programme !== 5) return {codigoRespuesta: 1, mensajeRespuesta: 'Activa Brio Orvel para canjear tus puntos'}
  if (!article || article.isSoldOut) return {codigoRespuesta: 2}
  const {points, pesos, title, text, icon, businesses, goods} = article
  // A balance equal to the price is enough: 500 points for an article of 500 leave 0.
  if (user.points < points) return {codigoRespuesta: 3}
  movePoints(
    user,
    {
      id,
      icon: 'Catalogo',
      title: 'Canje en catálogo',
      subtitle: title,
      detail: 'Canjeaste un producto del catálogo Brio.',
      points: -points,
    },
    now(),
  )
  // Articles with a value in pesos also give a coupon for that value.
  if (pesos) giveCoupon(user, {icon, type: 'CUPON_001', title, text, pesos, validDays: 30, businesses, goods}, now())
  return {codigoRespuesta: 4, puntosUsados: points, codigoTx: id, medioPago: 'PUNTOS'}
}
