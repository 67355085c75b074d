import {dateTime} from '../server/dates'
import type {Feature} from '../server/feature'
import {couponsOfAna} from './coupons'
import type {Coupon, Mission, Promotion} from './records'
import {missionsOfAna} from './missions'
import {promotions} from './promotions'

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

export default {
  newUser: (_, {clock}) => ({programme: 5, points: 0, coupons: [], promotions: promotions(clock.now()), missions: []}),
  userRecord: ({user, now}) => ({
    fidelidadAsociada: {
      CodigoTipoFidelidad: user.programme,
      NivelFidelidad: 0,
      ValorFidelidad: '',
      DescripcionTipoFidelidad: programmeNames[user.programme],
    },
    saldoPuntosOrvel: user.points,
    cupones: user.coupons,
    cuponesVigentes: user.coupons.filter(coupon => isValid(coupon, dateTime(now()))).length,
    promociones: user.promotions,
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
} satisfies Feature

const isValid = ({Estado, FechaExpiracion}: Coupon, now: string) => Estado === 'DISPONIBLE' && FechaExpiracion > now
