import type {Feature} from '../server/feature'
import {banners} from './banners'

/** What a user spent this month in one line of business. */
interface MonthlySummary {
  nombre: string
  nombre1: string
  cant1: number
  nombre2: string
  cant2: number
  rubro: string
}

declare module '../server/users' {
  interface User {
    monthlySummaries: MonthlySummary[]
    /** Without banners home shows the monthly summaries in their place. */
    seesBanners: boolean
  }
}

export default {
  newUser: () => ({monthlySummaries: [], seesBanners: true}),
  userRecord: ({user, now}) => ({
    informacionBannerVigente: user.seesBanners ? banners(now()) : [],
    tarjetas: user.monthlySummaries,
    pagoAtendedor: true,
  }),
  seed({people}) {
    const summary = (rubro: string, nombre: string, cant1: number, nombre2: string, cant2: number) => ({
      nombre,
      nombre1: rubro === 'PUNTOSORVEL' ? 'Puntos' : 'Gastado',
      cant1,
      nombre2,
      cant2,
      rubro,
    })
    const summaries = [
      summary('ORVELCOMBUSTIBLE', 'Combustible', 45990, 'Cargado', 30.6),
      summary('TINDRA', 'Tindra', 12470, 'Cantidad', 4),
      summary('AMBREL', 'Ambrel', 6200, 'Cantidad', 2),
      summary('PUNTOSORVEL', 'Puntos Brio', 12345, '', 0),
    ]
    people.ana.monthlySummaries = summaries
    Object.assign(people.bruno, {monthlySummaries: summaries.slice(0, 2), seesBanners: false})
    people.diego.seesBanners = false
  },
} satisfies Feature
