/*
 * Keeps a user's recipients: lists, creates, edits and deletes them. New and edited data pass the
 * same check against the form of the destination before anything is stored. Deletion marks a
 * recipient instead of removing it, and the listing and findRecipient skip the marked ones.
 */
import {record, text} from '@/values/records'
import {accepted, refused, result} from '../server/answers'
import type {UserCall} from '../server/feature'
import {findDestination, type Destination} from './destinations'

type Pair = {key: string; value: string}

export interface Recipient {
  pais_destino_modalidad_destino_moneda_destino: string
  /**
   * Comes from the request and identifies the recipient, which is what lets a repeated creation be
   * recognised.
   */
  destinatario_id: string
  nombre_destinatario: string
  apellido_destinatario: string
  moneda_destino: string
  modalidad_destinatario: string
  datos_formulario: Record<'personales' | 'direccion' | 'bancario', Pair[]>
  estado: 'ACTIVO' | 'ELIMINADO'
}

/** Reads the values of a form. The app sends options as code and label, but only the code is stored. */
const answers = (value: unknown, at?: string): Pair[] =>
  Object.entries((value ?? {}) as object).map(([key, answer]) => ({
    key,
    value: typeof answer === 'string' ? answer : record({key: text})(answer, at).key,
  }))
/**
 * A missing group reads as an empty list here; whether that is acceptable is decided later by the
 * destination's form.
 */
const formData = record({personales: answers, direccion: answers, bancario: answers})

export const listRecipients = ({user}: UserCall) =>
  result(user.remittances.recipients.filter(({estado}) => estado === 'ACTIVO'))

export function createRecipient({user, read}: UserCall) {
  const created = read({
    pais_destino_modalidad_destino_moneda_destino: text,
    destinatario_id: text,
    nombre_destinatario: text,
    apellido_destinatario: text,
    moneda_destino: text,
    modalidad_destinatario: text,
    datos_formulario: formData,
  })
  const complaint = complaintAbout(created)
  if (complaint) return complaint
  const {recipients} = user.remittances
  // The app repeats the request after a lost response.
  const known = recipients.findIndex(({destinatario_id}) => destinatario_id === created.destinatario_id)
  // With an unknown id the index is the list's length, so splice removes nothing and appends. A
  // known one is replaced in place, which avoids a duplicate. The search includes deleted
  // recipients, so creating one again under its old id makes it active.
  recipients.splice(known < 0 ? recipients.length : known, 1, {...created, estado: 'ACTIVO'})
  return result({})
}

export const noRecipient = 'Ya no tienes a este destinatario. Agrégalo de nuevo para enviarle dinero.'

export function editRecipient(call: UserCall) {
  const {datos_formulario} = call.read({datos_formulario: formData})
  const recipient = findRecipient(call)
  if (!recipient) return refused(noRecipient, '404')
  // Checks a temporary copy with the new answers, so the stored recipient stays untouched if there
  // is a complaint. The destination is taken from the stored one and can't be changed by an edit.
  const complaint = complaintAbout({...recipient, datos_formulario})
  if (complaint) return complaint
  recipient.datos_formulario = datos_formulario
  return result({})
}

export function deleteRecipient(call: UserCall) {
  const recipient = findRecipient(call)
  // An unknown or already deleted recipient gives the same success, so the request can be
  // repeated.
  if (recipient) recipient.estado = 'ELIMINADO'
  return result({})
}

function findRecipient({user, read}: UserCall) {
  const {destinatario_id} = read({destinatario_id: text})
  return user.remittances.recipients.find(one => one.destinatario_id === destinatario_id && one.estado === 'ACTIVO')
}

/**
 * A missing answer and an empty one both give '', which the checks treat as not filled in.
 */
export const valueOf = (pairs: Pair[], key: string) => pairs.find(pair => pair.key === key)?.value ?? ''

const groups = {personales: 'PERSONAL', direccion: 'DIRECCION', bancario: 'BANCARIO'} as const

/** Returns whether all mandatory fields are filled, and all options exist. */
const isComplete = (data: Recipient['datos_formulario'], {formulario_destinatario}: Destination) =>
  (Object.keys(groups) as (keyof typeof groups)[]).every(group =>
    formulario_destinatario[groups[group]].every(({key, validaciones}) => {
      const {mandatorio, min_length, valores_permitidos: offered} = validaciones
      const value = valueOf(data[group], key)
      // Decides empty values before the length check, which would otherwise refuse an optional
      // mail address left blank.
      if (!value) return !mandatorio
      // A choice has to match an offered code exactly. Other values are measured, so a phone
      // number needs at least 9 characters.
      return offered.length ? offered.some(one => one.key === value) : value.length >= min_length
    }),
  )

/** Returns a refusal for invalid data. The bank rejects account numbers that repeat one digit. */
function complaintAbout({
  pais_destino_modalidad_destino_moneda_destino: id,
  datos_formulario: data,
}: Pick<Recipient, 'pais_destino_modalidad_destino_moneda_destino' | 'datos_formulario'>) {
  const destination = findDestination(id)
  if (!destination) return refused('Destino desconocido')
  if (!isComplete(data, destination)) return refused('Faltan datos de tu destinatario', '400')
  // Matches two or more equal characters, such as 1111, but not 1121. Without an account number
  // the value is '' and doesn't match, so cash pickup passes.
  if (!/^(\w)\1+$/.test(valueOf(data.bancario, 'CdtrAcct.Id.Othr.Id'))) return undefined
  return accepted({
    status_code: '401',
    data: {
      titulo: 'No pudimos validar la cuenta',
      bajada: 'El banco de tu destinatario no reconoce este número de cuenta. Revísalo e inténtalo de nuevo.',
      // Empty, so that the app shows its own picture.
      icono: '',
    },
  })
}
