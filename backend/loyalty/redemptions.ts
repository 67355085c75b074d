import {list, or, record, text, whole} from '../../src/values/records'
import {accepted} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {articlesBy, catalogue, categories, toProduct, type CatalogueArticle} from './catalogue'
import {giveCoupon} from './coupons'
import {movePoints} from './points'

declare module '../server/users' {
  interface User {
    /** How each redemption went, by the id that the app gave it: each counts once. */
    redemptions: Map<string, object>
  }
}

/** The points catalogue. */
export const redemptions: Feature = {
  user: {
    'POST people telefono/personas/catalogoconsulta': tellCatalogue,
    'POST people telefono/personas/canje': redeem,
    'GET people telefono/personas/canje': tellRedemption,
  },
  newUser: () => ({redemptions: new Map()}),
}

function tellCatalogue({user, read, now}: UserCall) {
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
  const {datosVenta, idTransaccion} = call.read({
    datosVenta: record({detallesVenta: list(line)}),
    idTransaccion: or(text, null),
  })
  const id = idTransaccion ?? `canje-${call.now()}`
  const known = call.user.redemptions.get(id)
  if (known) return accepted(known)
  const [wanted] = datosVenta.detallesVenta
  const article = catalogue.find(({code, version}) => {
    return code === wanted?.codigoProducto && version === wanted.versionProducto
  })
  const outcome = spendPoints(call, id, article)
  call.user.redemptions.set(id, outcome)
  return accepted(outcome)
}

function spendPoints({user, now}: UserCall, id: string, article: CatalogueArticle | undefined) {
  if (user.programme !== 5) return {codigoRespuesta: 1, mensajeRespuesta: 'Activa Brio Orvel para canjear tus puntos'}
  if (!article || article.isSoldOut) return {codigoRespuesta: 2}
  const {points, pesos, title, text, icon, businesses} = article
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
  if (pesos) giveCoupon(user, {icon, type: 'CUPON_001', title, text, pesos, validDays: 30, businesses}, now())
  return {codigoRespuesta: 4, puntosUsados: points, codigoTx: id, medioPago: 'PUNTOS'}
}

/** For an app whose answer was lost. */
function tellRedemption({user, query: {idTransaccion = ''}}: UserCall) {
  const outcome = user.redemptions.get(idTransaccion)
  return outcome ? accepted(outcome) : {...accepted({}), statusCode: '404'}
}
