/*
 * Sets up Ana's missions and advances missions when a purchase is settled. A mission has one or
 * more goals in `metas`, each a number of purchases of fuel or in the store, and is complete once
 * all are reached. `advanceMissions` changes the stored missions in place and keeps no record of
 * sales, so it must be called just once for each purchase. It works on the result of
 * `getMissions`, so a mission that has run out no longer advances.
 */
import {day} from '../server/dates'
import {picture} from '../server/links'
import type {User} from '../server/users'
import {movePoints} from './points'
import {coffees, groupsOf} from '../store/goods'
import type {Mission} from './records'
import type {Sale} from './sales'

type Progress = Pick<Mission, 'estadoMision' | 'metas' | 'recompensaMision'> & {
  /** Days until the mission ends. Negative for completed ones. */
  days?: number
  /**
   * Time allowed after the first purchase. With 0 the end date stays as it was set.
   */
  hours?: number
}

/**
 * Makes a new object for each goal because `advanceMissions` counts up inside it. A shared object
 * would advance several goals at once.
 */
const fuel = (cantidadMeta: number, cantidadAcumulada = 0) => ({
  tipo: 'COMBUSTIBLE' as const,
  cantidadMeta,
  cantidadAcumulada,
})
const store = (cantidadMeta: number, cantidadAcumulada = 0) => ({
  tipo: 'TIENDA' as const,
  cantidadMeta,
  cantidadAcumulada,
})

const coffeeMission = 'MIS302'

export function missionsOfAna(now: number): Mission[] {
  const mission = (code: string, icon: string, title: string, text: string, progress: Progress): Mission => {
    // `days` and `hours` are taken out here, so `rest` adds only keys of a mission to the result.
    const {days = 20, hours = 0, ...rest} = progress
    return {
      codigoMision: code,
      codigoTipoMision: 'MISION_001',
      tituloMision: title,
      descripcionPromocion: text,
      descripcionPromocionLarga: `${text}. Las compras cuentan cuando pagas con app Orvel.`,
      codigoImagen: picture(icon),
      codigoImagenGrande: picture(icon),
      fechaInicio: new Date(now - 40 * day).toISOString(),
      fechaFin: new Date(now + days * day).toISOString(),
      periodoComprasHoras: hours,
      ...rest,
    }
  }
  return [
    mission('MIS301', 'fuel', 'Carga 3 veces', 'Completa tres cargas de combustible este mes.', {
      estadoMision: 'EN_PROGRESO',
      metas: [fuel(3, 2)],
      recompensaMision: '500 puntos Brio',
    }),
    mission(coffeeMission, 'coffee', 'Prueba el café', 'Lleva un café en dos pedidos a Tindra.', {
      estadoMision: 'DISPONIBLE',
      metas: [store(2)],
      recompensaMision: '200 puntos Brio',
    }),
    mission('MIS304', 'rocket', 'Ruta express', 'Carga combustible y compra dos veces en Tindra en 48 horas.', {
      estadoMision: 'EN_PROGRESO',
      metas: [fuel(1, 1), store(1), store(1)],
      recompensaMision: '800 puntos Brio',
      days: 1.3,
      hours: 48,
    }),
    mission('MIS303', 'star', 'Tu primera carga', 'Paga una carga con la app.', {
      estadoMision: 'COMPLETADA',
      metas: [fuel(1, 1)],
      recompensaMision: '100 puntos Brio',
      days: -1,
    }),
    mission('MIS300', 'store', 'Conoce Tindra', 'Haz tres compras en una tienda.', {
      estadoMision: 'COMPLETADA',
      metas: [store(3, 3)],
      recompensaMision: '150 puntos Brio',
      days: -33,
    }),
  ]
}

/** Returns the completed missions and those that are not over. */
export const getMissions = (user: User, now: number) =>
  user.missions.filter(({estadoMision, fechaFin}) => estadoMision === 'COMPLETADA' || Date.parse(fechaFin) > now)

/** Advances every running mission by one purchase, and gives the reward of those that are completed. */
export function advanceMissions(user: User, {company, skus = []}: Pick<Sale, 'company' | 'skus'>, now: number) {
  // A sale without `skus` has no coffee as far as this can tell.
  const hasCoffee = groupsOf(coffees)[0]!.some(sku => skus.includes(sku))
  // Other companies give undefined, which equals no `tipo`, so their sales advance nothing.
  const kind = {ORVELCOMBUSTIBLE: 'COMBUSTIBLE', TINDRA: 'TIENDA'}[company]
  for (const mission of getMissions(user, now)) {
    // Takes only the first unfinished goal of this kind, so a purchase counts once in each
    // mission. The two store goals of MIS304 therefore need two purchases.
    const goal = mission.metas.find(({tipo, cantidadMeta, cantidadAcumulada}) => {
      return tipo === kind && cantidadAcumulada < cantidadMeta
    })
    if (mission.estadoMision === 'COMPLETADA' || !goal) continue
    if (mission.codigoMision === coffeeMission && !hasCoffee) continue
    goal.cantidadAcumulada++
    // The period starts with the first purchase: 48 hours move the end to two days from now. This
    // must happen before the state changes below, because "DISPONIBLE" is what marks a mission
    // without purchases.
    if (mission.estadoMision === 'DISPONIBLE' && mission.periodoComprasHoras) {
      mission.fechaFin = new Date(now + (mission.periodoComprasHoras / 24) * day).toISOString()
    }
    const isDone = mission.metas.every(({cantidadMeta, cantidadAcumulada}) => cantidadAcumulada >= cantidadMeta)
    mission.estadoMision = isDone ? 'COMPLETADA' : 'EN_PROGRESO'
    if (!isDone) continue
    mission.fechaFin = new Date(now).toISOString()
    // `parseInt` reads the number at the start of the text, so "500 puntos Brio" gives 500. A
    // reward must begin with plain digits: "1.000 puntos" would give 1. A completed mission is
    // skipped above, so the reward is paid once.
    movePoints(
      user,
      {
        id: mission.codigoMision,
        icon: 'Mision',
        title: 'Misión completada',
        subtitle: mission.tituloMision,
        detail: 'Completaste una misión y ganaste estos puntos.',
        points: parseInt(mission.recompensaMision, 10),
      },
      now,
    )
  }
}
