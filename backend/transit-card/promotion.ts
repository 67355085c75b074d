/*
 * Holds the texts of the points promotion and of the terms, and grants the promotion's points. A
 * paid top-up calls `rewardTopUp`, which notes the month on the user at once and books the points
 * through the clock a day later.
 */
import {movePoints} from '../loyalty/points'
import {dateTime, day, epochSeconds} from '../server/dates'
import type {User} from '../server/users'
import type {World} from '../server/world'

/**
 * The dates move with `now`, so the promotion is always ten days old with twenty to go.
 */
export const promotionsOf = (nVecesPopUp: number, now: number) => [
  {
    promocionActiva: true,
    tipoRecargaPromocion: 'ambos',
    primeraRecarga: false,
    nVecesPopUp,
    fechaInicioPromocion: epochSeconds(now - 10 * day),
    fechaFinalPromocion: epochSeconds(now + 20 * day),
    tituloPromocion: '¡Gana 100 puntos Brio!',
    descripcionPromocion: 'Carga $5.000 o más en tu tarjeta zez! durante este mes y suma puntos para tus canjes.',
    tycPromocion:
      'La promoción es válida para una carga por persona y mes, pagada en la app. Los puntos se abonan hasta 48 horas después de la carga.\n\nEste texto es una muestra: pertenece al servidor local con el que se prueba la app.',
  },
]

const minRewardedPesos = 5000

/** Adds points for one top-up each month, a day later. */
export function rewardTopUp({clock}: World, user: User, pesos: number) {
  const month = dateTime(clock.now()).slice(0, 7)
  // A top-up that is too small does not use up the month: after 3000 pesos, a later one of 5000
  // still earns points.
  if (pesos < minRewardedPesos || user.programme !== 5 || user.transit.rewardedMonth === month) return
  // Set now and not with the booking, or a second top-up within the same day would earn points
  // again.
  user.transit.rewardedMonth = month
  const reward = {
    id: `zez-${month}`,
    icon: 'Promocion',
    title: 'Promoción zez!',
    subtitle: 'Una carga de $5.000 o más',
    detail: 'Cargaste tu tarjeta zez! y ganaste estos puntos.',
    points: 100,
  }
  // `day` is in milliseconds and the clock waits in seconds. The inner `clock.now()` runs a day
  // later, so the points carry the time of their booking.
  clock.after(day / 1000, () => movePoints(user, reward, clock.now()))
}

export const terms = {
  tycZez:
    'La carga queda disponible en tu tarjeta zez! cuando la activas en un tótem o al pasar por un validador.\n\nUna carga pagada no se puede anular. Si tu tarjeta se pierde, bloquéala con el operador.\n\nEste texto es una muestra: pertenece al servidor local con el que se prueba la app.',
  tycALT:
    'Cada noche, entre las 00:00 y las 03:00, comparamos el saldo de tu tarjeta zez! con el monto que elegiste y cargamos la diferencia al medio de pago inscrito.\n\nPuedes cambiar el monto o desactivar el servicio cuando quieras.\n\nEste texto es una muestra: pertenece al servidor local con el que se prueba la app.',
}
