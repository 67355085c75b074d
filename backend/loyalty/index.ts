/*
 * Adds programme, points, coupons and missions to each user, and answers the calls that read or
 * change the programme. The user record and `consult` share `programmeOf` and `campaigns`, so both
 * tell the same about a user. The default export is a list that joins this feature with the other
 * features of loyalty, and the named exports are what the rest of the backend uses.
 */
import {list, or, text, whole} from '@/values/records'
import {accepted, HttpError} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import {seedCoupons} from './coupons'
import {missionsOfAna, getMissions} from './missions'
import {promotions} from './promotions'
import type {Coupon, Mission} from './records'
import {redemptions} from './redemptions'
import {referrals} from './referrals'
import {roulette} from './roulette'
import {isValid, sales} from './sales'

export {giveCoupon, welcomeCoffee} from './coupons'
export {promotions} from './promotions'
export {referralCode} from './referrals'
export {couponOfSale, isValid, settleSale} from './sales'

declare module '../server/users' {
  interface User {
    /** Code of the user's programme: 0 none, 1 and 2 miles, 4 driving partner, 5 Brio points. */
    programme: 0 | 1 | 2 | 4 | 5
    points: number
    coupons: Coupon[]
    missions: Mission[]
  }
}

const programmeNames = {0: 'Sin beneficios', 1: 'Millas', 2: 'Millas', 4: 'Socio conductor', 5: 'Brio Orvel'}

const programme: Feature = {
  user: {
    'POST people telefono/personas/fidelidadconsulta': consult,
    'POST people telefono/personas/fidelidadmodifica': changeProgramme,
    'POST security datos/servicios': noteService,
  },
  newUser: () => ({programme: 5, points: 0, coupons: [], missions: []}),
  userRecord: call => ({
    fidelidadAsociada: programmeOf(call.user),
    saldoPuntosOrvel: call.user.points,
    ...campaigns(call),
    cuponesVigentes: call.user.coupons.filter(coupon => isValid(coupon, call.now())).length,
    misiones: getMissions(call.user, call.now()),
    datosUber: {},
    fechaMigracionPuntosOrvel: 0,
  }),
  // Diego ends up with programme 0, so `noteService` accepts only "SinFidelidad" from him. The
  // others keep the 5 of a new user.
  seed({people: {ana, bruno, carla, diego}, clock}) {
    ana.points = 12345
    seedCoupons(ana, clock.now())
    ana.missions = missionsOfAna(clock.now())
    bruno.points = 850
    carla.points = 3200
    diego.programme = 0
  },
}

export default [programme, redemptions, referrals, roulette, sales]

/**
 * `consult` calls this without points to list the programmes on offer, so these show 0. Only
 * `programmeOf` passes the balance of a user.
 */
const describe = (code: User['programme'], points = 0) => ({
  CodigoTipoFidelidad: code,
  NivelFidelidad: 0,
  ValorFidelidad: '',
  DescripcionTipoFidelidad: programmeNames[code],
  ValorPuntos: points,
})

const programmeOf = ({programme, points}: User) => describe(programme, points)
const campaigns = ({user, now}: UserCall) => ({cupones: user.coupons, promociones: promotions(now())})

/** Returns the lists that are named in `tipoInformacion`, or everything without it. */
function consult(call: UserCall) {
  const {user, read} = call
  const {tipoInformacion} = read({tipoInformacion: or(list(text), null)})
  const told = {
    ...campaigns(call),
    tiposFidelidad: ([5, 2, 4, 0] as const).map(code => describe(code)),
    fidelidadAsociada: programmeOf(user),
    parametrosUber: {UrlIni: '', UrlFin: ''},
    puntosAcumulados: user.points,
  }
  // Without `tipoInformacion` the optional call gives undefined and `?? true` keeps every entry.
  // An empty list keeps none, and names that don't exist are ignored.
  return accepted(Object.fromEntries(Object.entries(told).filter(([name]) => tipoInformacion?.includes(name) ?? true)))
}

/** Accepts only the partner service that belongs to the user's programme. */
function noteService({user, read}: UserCall) {
  const {servicio} = read({servicio: text})
  if (servicio !== (user.programme ? 'Lanpass' : 'SinFidelidad')) throw new HttpError(400)
  return accepted({CodigoRespuesta: 'OK'})
}

/**
 * The request must name the programme twice, by code and by key: 5 goes with "puntos". Codes
 * without an entry, such as 0, go with "other".
 */
const programmeKeys: Partial<Record<number, string>> = {2: 'viaje', 4: 'uber', 5: 'puntos'}

/** The programmes with miles are closed to new members. */
function changeProgramme({user, read}: UserCall) {
  const {CodigoTipoFidelidad: code, ValorFidelidad: key} = read({CodigoTipoFidelidad: whole, ValorFidelidad: text})
  // A key that doesn't match its code fails before the programme is looked at, so nothing has
  // changed by then.
  if (key !== (programmeKeys[code] ?? 'other')) throw new HttpError(400)
  // Code 2 with "viaje" passes the check above but ends here: the answer is accepted with another
  // code, and the user keeps the old programme. The comparison also narrows the number to values
  // that `programme` may hold.
  if (code !== 0 && code !== 4 && code !== 5) return accepted({CodigoRespuesta: 'OK_0002'})
  user.programme = code
  return accepted({CodigoRespuesta: 'OK'})
}
