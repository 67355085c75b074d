/*
 * Lets users rate their purchases and invite friends. The user record brings the table of grades,
 * `askMore` gives the further questions for a grade, and `saveRating` stores the result in the
 * user's own map. A rating is stored only after its grade and its purchase have been checked. A
 * refused rating is returned as an answer with its own `statusCode` and message, not thrown as an
 * error.
 */
import {anything, or, text, whole} from '@/values/records'
import {referralCode} from '../loyalty'
import {accountsOf} from '../payments'
import {accepted, result, step} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {appLink, link} from '../server/links'
import {grades} from './grades'
import {sendIcon} from './icons'

/** The rating of a purchase. */
interface Rating {
  /**
   * A whole number from 1 to 7, checked before it is stored.
   */
  grade: number
  options: string[]
  comment: string
  at: number
}

declare module '../server/users' {
  interface User {
    /** Ratings by `codigoTx`. */
    ratings: Map<string, Rating>
  }
}

export default {
  open: {'GET resources icons/:name': sendIcon},
  user: {
    'GET rating telefono/telefono/personas/evaluacion': askMore,
    'POST loyalty evaluacion/crea': saveRating,
  },
  channels: {'telefono/personas/referidosinput': {REFERIDO_POST: makeInvitation}},
  // A function, so that each new user gets a separate map.
  newUser: () => ({ratings: new Map()}),
  userRecord: () => ({evaluaciones: grades}),
} satisfies Feature

const option = (texto: string, icon: string) => ({texto, imagen: link(`/resources/icons/${icon}.svg`)})
const reasons = [
  option('Atención', 'smile'),
  option('Rapidez', 'timer'),
  option('Pago con la app', 'smartphone'),
  option('Instalaciones', 'store'),
]

/** Returns the questions for a grade from 1 to 7: what went wrong, or what was best. */
function askMore({query}: UserCall) {
  const {codigoEmpresa = '', tipo = ''} = query
  // A missing grade becomes `NaN`, for which both comparisons below are false. The answer then
  // asks what to improve, with the action `NONE`.
  const grade = Number(query.nota)
  // Grades 6 and 7 ask what was best and lead to `REFERIDOS`. Grades 4 and 5 ask what to improve,
  // with `NONE`, and grades below 4 ask the same but lead to `SOPORTE`.
  return accepted({
    codigoEmpresa,
    tipo,
    secciones: [
      {order: '1', tipo: 'ESTRELLA', titulo: '¿Cómo evaluarías tu experiencia?', texto: '', cantidad: 7},
      {
        order: '2',
        tipo: 'OPCIONES',
        titulo: grade > 5 ? '¿Qué fue lo mejor?' : '¿Qué podemos mejorar?',
        texto: 'Puedes elegir más de una opción',
        opciones: reasons,
      },
      {
        order: '3',
        tipo: 'COMENTARIO',
        titulo: 'Cuéntanos más',
        texto: '',
        textoComentario: 'Escribe tu comentario (opcional)',
      },
    ],
    accion: {id: grade > 5 ? 'REFERIDOS' : grade < 4 ? 'SOPORTE' : 'NONE', tiempo_dias: 30},
  })
}

/** `opcion` is a list, or an empty text when nothing was chosen. */
function saveRating({world, user, read, now}: UserCall) {
  const {codigoTx, nota, opcion, comentario} = read({
    codigoTx: text,
    nota: whole,
    opcion: anything,
    comentario: or(text, ''),
  })
  // The status and message follow the spread, so they win over fields of the same name in
  // `accepted`.
  if (nota < 1 || nota > 7) return {...accepted({}), statusCode: '500', userMessage: 'Elige una nota de 1 a 7.'}
  // A code counts if it belongs to one of the user's purchases, a payment from their accounts or
  // their own courier transaction. An unknown courier code gives `undefined`, which doesn't equal
  // the user's id.
  const isKnown =
    user.purchases.some(purchase => purchase.codigoTx === codigoTx) ||
    world.ledger.hasPaid(codigoTx, accountsOf(user)) ||
    world.courierTransactions.get(codigoTx)?.userId === user.id
  if (!isKnown) return {...accepted({}), statusCode: '404', userMessage: 'No encontramos esta compra.'}
  const options = Array.isArray(opcion) ? opcion.map(String) : []
  // The code is the key, so rating a purchase again replaces the earlier rating.
  user.ratings.set(codigoTx, {grade: nota, options, comment: comentario, at: now()})
  return step(1)
}

/** Returns the user's referral code with a message for friends. */
function makeInvitation({user}: UserCall) {
  // The same code goes into the id, the address and the message, so all three lead to this user.
  const code = referralCode(user)
  const address = appLink(`/referidos?codigo=${code}`)
  return result({
    referidoId: code,
    urlReferido: address,
    mensajeParaCompartir: `¡Hola! Descarga la app Orvel, usa mi código ${code} y gana un café de regalo: ${address}`,
    titulo_seccion: '¡Invita y gana!',
    bajada_seccion: 'Comparte tu código. Tú y tus amigos ganan $50 menos por litro.',
    url_imagen: link('/resources/icon_catalogo_brio.svg'),
  })
}
