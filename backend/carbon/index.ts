import {whole} from '../../src/values/records'
import {accepted} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {link, picture} from '../server/links'

declare module '../server/users' {
  interface User {
    compensatesCarbon: boolean
    /** Kilograms of this year. */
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
    'Bosques del sur',
    'Protege bosque nativo en la Región de Los Ríos y da trabajo a quienes lo cuidan.',
  ),
  project('wind', 'Viento del norte', 'Reemplaza energía fósil por la de un parque eólico en la costa de Coquimbo.'),
  project('droplets', 'Agua limpia', 'Filtros que ahorran leña a familias que hervían el agua para beberla.'),
]

const conversion = (idProducto: string, kgxLtr: number) => ({
  idProducto,
  cliente: 0.5,
  orvel: 0.5,
  kgxLtr,
  acreditacionAutomatica: 1,
})

export default {
  user: {'POST people telefono/personas/estadohuellacarbono': changeState},
  newUser: () => ({compensatesCarbon: false, carbon: {compensated: 0, emitted: 0}}),
  userRecord: ({user}) => ({
    usuario: {compensaHuellaCarbono: Number(user.compensatesCarbon)},
    configuracion: {
      proyectoHuellaCarbono: projects,
      conversionHuellaCarbono: [
        conversion('93', 2.31),
        conversion('95', 2.33),
        conversion('97', 2.35),
        conversion('DIESEL', 2.68),
      ],
    },
    huellaCarbonoAnoActual: user.carbon.compensated,
    huellaCarbonoGeneradaAnoActual: user.carbon.emitted,
  }),
  seed({people}) {
    people.ana.compensatesCarbon = true
    people.ana.carbon = {compensated: 312.4, emitted: 845.2}
  },
} satisfies Feature

/** 1 joins the programme, 0 leaves it. */
function changeState({user, read}: UserCall) {
  const {compensaHuellaCarbono} = read({compensaHuellaCarbono: whole})
  user.compensatesCarbon = compensaHuellaCarbono !== 0
  return accepted({compensaHuellaCarbono})
}
