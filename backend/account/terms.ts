import {anything, list, or, record, text, whole} from '@/values/records'
import {HttpError, step} from '../server/answers'
import {day} from '../server/dates'
import type {Call, Feature, UserCall} from '../server/feature'
import {link} from '../server/links'

/** Status of a document for a user: accepted, to be announced, announced, or blocking the app until it is accepted. */
const accepted = 0
const toAnnounce = 1
const told = 2
const blocking = 3

declare module '../server/users' {
  interface User {
    /** Status of each document, by its `tipo`. */
    termsStatus: Record<string, number>
    lastReviewAt?: number
  }
}

const documents = [
  {
    descripcion: 'app Orvel',
    tipo: 'appOrvel',
    version: 4,
    link: link('/resources/terminos/app.html'),
    comentarioLegal: 'Sumamos los nuevos servicios de la app y aclaramos cómo se usan tus cupones y puntos.',
  },
  {
    descripcion: 'política de privacidad',
    tipo: 'politicaPrivacidad',
    version: 3,
    link: link('/resources/terminos/privacidad.html'),
    comentarioLegal: 'Explicamos con más detalle qué datos guardamos, para qué, y cómo pedir que los eliminemos.',
  },
]

/** Returns the documents that new users accept. */
export const currentTerms = () => documents.map(({tipo, version, link: address}) => ({tipo, version, link: address}))

export const terms: Feature = {
  user: {
    'POST people telefono/personas/parametros': saveParameters,
    'GET people telefono/personas/fechareview': mayAskForReview,
  },
  open: {'POST local terms': changeStatus},
  newUser: () => ({termsStatus: {}}),
  userRecord: ({user}) => ({
    TyCConComentarioLegal: documents.map(document => ({
      ...document,
      status: user.termsStatus[document.tipo] ?? accepted,
    })),
  }),
  seed({people}) {
    people.carla.termsStatus = {appOrvel: told, politicaPrivacidad: blocking}
  },
}

function secondsIn(value: unknown): number {
  if (!/^\d+$/.test(String(value))) throw new HttpError(400)
  return Number(value)
}

const versions = or(list(record({tipo: text, version: whole})), [])

function saveParameters({user, read, now}: UserCall) {
  const {tipo, tycNotificados, tycAceptados, fechaReview} = read({
    tipo: text,
    tycNotificados: versions,
    tycAceptados: versions,
    fechaReview: anything,
  })
  // The phone may send the date days later, but a date in the future is wrong.
  if (tipo === 'inAppReview') user.lastReviewAt = Math.min(now(), secondsIn(fechaReview) * 1000)
  else if (tipo === 'TyCNotifica') move(tycNotificados, status => (status === toAnnounce ? told : status))
  else if (tipo === 'TyCAcepta') move(tycAceptados, () => accepted)
  else throw new HttpError(400)
  return step(1)

  function move(named: {tipo: string; version: number}[], next: (status: number) => number) {
    for (const document of documents)
      if (named.some(one => one.tipo === document.tipo && one.version === document.version))
        user.termsStatus[document.tipo] = next(user.termsStatus[document.tipo] ?? accepted)
  }
}

/** The review prompt of the app store is shown once in three months. */
function mayAskForReview({user, now}: UserCall) {
  const isRecent = user.lastReviewAt !== undefined && now() - user.lastReviewAt < 90 * day
  return step(isRecent ? 0 : 1)
}

/** Sets the status of a document for one user: {"phone": 56911111111, "tipo": "appOrvel", "status": 1} announces it. */
function changeStatus({world, read}: Call) {
  const {phone, tipo, status} = read({phone: whole, tipo: text, status: whole})
  const user = world.users.withPhone(phone)
  if (!user) throw new HttpError(404)
  user.termsStatus[tipo] = status
  return {}
}
