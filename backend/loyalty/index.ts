import {list, or, text} from '../../src/values/records'
import {accepted} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import {couponsOfAna} from './coupons'
import {missionsOfAna} from './missions'
import {promotions} from './promotions'
import type {Coupon, Mission, Promotion} from './records'
import {isValid, sales} from './sales'

export {couponOfSale, settleSale} from './sales'

declare module '../server/users' {
  interface User {
    /** The programme's code: 0 none, 1 miles, 2 journeys, 4 driving partner, 5 Brio points. */
    programme: 0 | 1 | 2 | 4 | 5
    points: number
    coupons: Coupon[]
    promotions: Promotion[]
    missions: Mission[]
  }
}

const programmeNames = {0: 'Sin programa', 1: 'Millas', 2: 'Viaje', 4: 'Socio conductor', 5: 'Puntos Brio'}

const programme: Feature = {
  user: {'POST people telefono/personas/fidelidadconsulta': consult},
  newUser: (_, {clock}) => ({programme: 5, points: 0, coupons: [], promotions: promotions(clock.now()), missions: []}),
  userRecord: ({user, now}) => ({
    fidelidadAsociada: {
      CodigoTipoFidelidad: user.programme,
      NivelFidelidad: 0,
      ValorFidelidad: '',
      DescripcionTipoFidelidad: programmeNames[user.programme],
    },
    saldoPuntosOrvel: user.points,
    ...campaigns(user),
    cuponesVigentes: user.coupons.filter(coupon => isValid(coupon, now())).length,
    misiones: user.missions,
    datosUber: {},
    fechaMigracionPuntosOrvel: 0,
  }),
  seed({people, clock}) {
    people.ana.points = 12345
    people.ana.coupons = couponsOfAna(clock.now())
    people.ana.missions = missionsOfAna(clock.now())
    people.bruno.points = 850
    people.carla.points = 3200
    people.diego.programme = 0
  },
}

export default [programme, sales]

const campaigns = ({coupons, promotions}: User) => ({cupones: coupons, promociones: promotions})

/** Tells all that it keeps, or only the lists that are asked for. */
function consult({user, read}: UserCall) {
  const {tipoInformacion} = read({tipoInformacion: or(list(text), null)})
  const lists = Object.entries(campaigns(user)).filter(([name]) => tipoInformacion?.includes(name) ?? true)
  return accepted(Object.fromEntries(lists))
}
