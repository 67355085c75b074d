/*
 * Keeps a user's place in the carbon programme and reports it in the user record. A request sets a
 * boolean on the user, and the record gives it back as 0 or 1, next to the fixed projects, the
 * rates per fuel and two yearly totals. The totals are worked out from the purchases whenever the
 * record is built, so nothing has to update them after a purchase.
 */
import {whole} from '@/values/records'
import type {Purchase} from '../payments/purchases'
import {accepted} from '../server/answers'
import {dateTime} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import {link, picture} from '../server/links'
import type {User} from '../server/users'

declare module '../server/users' {
  interface User {
    compensatesCarbon: boolean
    /** Kilograms of CO2 this year, in addition to those of the purchases. */
    carbon: {compensated: number; emitted: number}
  }
}

const project = (icon: string, titulo: string, descripcionLarga: string) => ({
  codigoImagen: picture(icon),
  codigoImagenGrande: picture(icon),
  descripcionLarga,
  titulo,
  url: link('/resources/terminos/huella-carbono.html'),
})

const projects = [
  project(
    'trees',
    'Bosque Nativo Valle de los Alerces (Chile)',
    'Protege 4.200 hectáreas de bosque nativo en la Región de Los Ríos y da trabajo a quienes lo cuidan.',
  ),
  project(
    'wind',
    'Parque Eólico Costa de Coquimbo (Chile)',
    'Sus 38 aerogeneradores reemplazan energía fósil y alcanzan para 90.000 hogares.',
  ),
  project(
    'droplets',
    'Agua Limpia Comunidades del Sur (Perú)',
    'Filtros que ahorran leña a familias que hervían el agua para beberla.',
  ),
]

/** Returns the compensation for a fuel. `share` is in pesos per litre: customer and company pay that much each. */
const conversion = (idProducto: string, share: number, kgxLtr: number) => ({
  idProducto,
  cliente: share,
  orvel: share,
  kgxLtr,
  acreditacionAutomatica: 0,
})
const conversions = [
  conversion('4', 16, 2.76),
  conversion('5', 16, 2.76),
  conversion('6', 16, 2.76),
  conversion('1', 18, 3.15),
]

export default {
  user: {'POST people telefono/personas/estadohuellacarbono': changeState},
  newUser: () => ({compensatesCarbon: false, carbon: {compensated: 0, emitted: 0}}),
  userRecord: ({user, world}) => ({
    usuario: {compensaHuellaCarbono: Number(user.compensatesCarbon)},
    configuracion: {
      proyectoHuellaCarbono: projects,
      conversionHuellaCarbono: conversions,
    },
    ...footprintOf(user, world.clock.now()),
  }),
  seed({people}) {
    people.ana.compensatesCarbon = true
    people.ana.carbon = {compensated: 312.4, emitted: 845.2}
  },
} satisfies Feature

function footprintOf({purchases, carbon}: User, now: number) {
  // The year is the first four characters of dateTime, and purchases of another year than that of
  // the backend's clock drop out of both totals.
  const year = (at: number) => dateTime(at).slice(0, 4)
  const ofThisYear = purchases.filter(({at}) => year(at) === year(now))
  // Starts from the kilograms stored on the user and rounds to one decimal: 312.4 plus a purchase
  // of 2.76 is 315.16, which becomes 315.2.
  const sum = (first: number, kilograms: (purchase: Purchase) => number) =>
    Math.round(10 * ofThisYear.reduce((total, purchase) => total + kilograms(purchase), first)) / 10
  // Emissions count whether or not they were paid for, while the compensated total takes paid ones
  // alone. A purchase without carbon data adds 0 to both.
  return {
    huellaCarbonoAnoActual: sum(carbon.compensated, purchase => (purchase.carbon?.paid ? purchase.carbon.kg : 0)),
    huellaCarbonoGeneradaAnoActual: sum(carbon.emitted, purchase => purchase.carbon?.kg ?? 0),
  }
}

/** Joins the carbon programme with 1, and leaves it with 0. */
function changeState({user, read}: UserCall) {
  const {compensaHuellaCarbono} = read({compensaHuellaCarbono: whole})
  // Any number other than 0 joins.
  user.compensatesCarbon = compensaHuellaCarbono !== 0
  return accepted({compensaHuellaCarbono})
}
