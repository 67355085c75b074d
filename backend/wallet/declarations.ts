/*
 * Lets users declare where a deposit came from, with documents as proof. The app lists the due
 * declarations, asks for one upload URL per file, sends the files there and then posts the
 * declaration with the tokens that the uploads returned. `declarationUploads` in the world links
 * these steps: it is keyed by upload key and records which declaration a file belongs to, its
 * token and whether it looks readable. After the post a timer judges the files and either accepts
 * the declaration or makes it due again.
 */
import {createHash, randomBytes} from 'node:crypto'
import {list, or, record, text, whole} from '@/values/records'
import {accepted, HttpError, Reply} from '../server/answers'
import {day, epochSeconds, seconds} from '../server/dates'
import type {Answer, Call, Feature, UserCall} from '../server/feature'
import {link} from '../server/links'
import {goodCode} from '../server/answerFormat'
import type {User} from '../server/users'
import type {World} from '../server/world'

/** A deposit whose origin the user has to declare. */
export interface FundsDeclaration {
  id: string
  title: string
  pesos: number
  transaction: string
  /**
   * Both times are in milliseconds; `listDeclarations` converts them for the app.
   */
  createdAt: number
  dueAt: number
  /**
   * Goes from due to inReview when the user posts, then to accepted, or back to due with a
   * correction.
   */
  state: 'due' | 'inReview' | 'accepted'
  /** Why the declaration was rejected. */
  correction?: {kind: string; message: string}
}

/** An upload URL for one file. */
interface UploadTarget {
  declaration: string
  /** The token of the uploaded file. */
  token?: string
  /**
   * Stays undefined until a file has arrived.
   */
  isReadable?: boolean
}

declare module '../server/users' {
  interface User {
    declarations: FundsDeclaration[]
  }
}
declare module '../server/world' {
  interface World {
    declarationUploads: Map<string, UploadTarget>
  }
}

const version = 3
const daysToDeclare = 15

export const declarations: Feature = {
  open: {'POST platform declaraciones': Object.assign(takeFile, {upload: {maxBytes: 30_000_000, isExpected}})},
  newUser: () => ({declarations: []}),
  // The map has to exist before an upload is prepared. The first declaration is 8 days old, which
  // leaves 7 of the 15 days; the second has 2 left and already carries a correction, so the app
  // shows it as a retry.
  seed(world) {
    world.declarationUploads = new Map()
    const {ana} = world.people
    ana.declarations = [
      declaration(world, 'ana-1', 120_000, 8),
      {
        ...declaration(world, 'ana-2', 180_000, 13),
        correction: {kind: 'DOCUMENTO ILEGIBLE', message: 'ADJUNTA UNA FOTO EN LA QUE SE LEA EL MONTO.'},
      },
    ]
  },
}

export const declarationOperations = {
  formularios_formularios_get: listDeclarations,
  formularios_signedurl_get: prepareUploads,
  formularios_formulario_post: takeDeclaration,
}

function declaration({clock}: World, id: string, pesos: number, daysAgo: number): FundsDeclaration {
  const createdAt = clock.now() - daysAgo * day
  const dueAt = createdAt + daysToDeclare * day
  return {id, title: 'Abono por transferencia', pesos, transaction: id, createdAt, dueAt, state: 'due'}
}

/**
 * Listing, preparing uploads and posting all go through this filter, so a declaration in review
 * can be neither seen nor sent again.
 */
export const dueDeclarations = ({declarations: all}: User) => all.filter(({state}) => state === 'due')

/** Replaces the user's declarations with `count` new ones. */
export function askForDeclarations(world: World, user: User, count: number): void {
  // Each one is a day older and 40,000 pesos higher than the one before: a count of 3 gives
  // 250,000 from today, 290,000 from yesterday and 330,000 from two days ago.
  user.declarations = Array.from({length: count}, (_, index) =>
    declaration(world, `${user.id}-${index + 1}`, 250_000 + index * 40_000, index),
  )
}

/** A response with JSON inside a text, as these operations have it. */
const answer = (data: unknown, status_code = '200'): Answer => accepted({status_code, body: JSON.stringify({data})})

function listDeclarations({user, read}: UserCall) {
  read({cuentaId: text})
  return answer(
    dueDeclarations(user).map(({id, title, pesos, transaction, createdAt, dueAt, correction}) => ({
      formularioId: id,
      formVersionId: version,
      glosaTransaccion: {
        origenTitulo: title,
        monto: pesos,
        transaccionOrigen: transaction,
        moneda: 'CLP',
        fechaVencimientoEpoch: epochSeconds(dueAt),
        fechaCreacionEpoch: epochSeconds(createdAt),
      },
      correccionTipo: correction?.kind ?? null,
      correccionMsg: correction?.message ?? null,
      isReintentado: !!correction,
    })),
  )
}

const form = {formularioId: text, formVersionId: whole}
const maxFiles = 5

function prepareUploads({world, user, read}: UserCall) {
  const {formularioId, nombresArchivos} = read({...form, nombresArchivos: list(text)})
  const isDue = dueDeclarations(user).some(({id}) => id === formularioId)
  if (!isDue || !nombresArchivos.length || nombresArchivos.length > maxFiles) return answer({}, '400')
  const urls = nombresArchivos.map((name, index) => {
    // The random part keeps files with the same name apart, within one request and between
    // requests.
    const key = `${randomBytes(12).toString('hex')}/${name}`
    // Opens the URL: `isExpected` and `takeFile` turn down keys that aren't in this map.
    world.declarationUploads.set(key, {declaration: formularioId})
    const fields = {
      key,
      'x-amz-server-side-encryption': 'AES256',
      'x-amz-meta-form': formularioId,
      'x-amz-meta-form-date': seconds(world.clock.now()),
      'x-amz-algorithm': 'AWS4-HMAC-SHA256',
      'x-amz-credential': 'local',
      'x-amz-date': new Date(world.clock.now()).toISOString(),
      'x-amz-security-token': 'local',
      policy: 'local',
      'x-amz-signature': createHash('sha256').update(key).digest('hex'),
    }
    // The pairs become an object with the names archivo1, archivo2 and so on, in the order of the
    // request. The key is in the address as well as in the fields because `isExpected` reads it
    // from the query and `takeFile` from the form.
    return [
      `archivo${index + 1}`,
      {url: link(`/platform/declaraciones?${new URLSearchParams({key}).toString()}`), fields},
    ] as const
  })
  return answer({urls: Object.fromEntries(urls)})
}

function isExpected({world, query}: Pick<Call, 'world' | 'query'>) {
  return world.declarationUploads.has(query.key ?? '')
}

/** Stores a file for an open upload URL, and returns its token. */
async function takeFile({world, form: readForm}: Call) {
  const sent = await readForm()
  const [key, signature, file] = ['key', 'x-amz-signature', 'file'].map(name => sent.get(name))
  // A missing field is null and a file is no string, so both end here.
  if (typeof key !== 'string') throw new HttpError(400)
  const target = world.declarationUploads.get(key)
  if (!target || signature !== createHash('sha256').update(key).digest('hex')) throw new HttpError(403)
  // 20 MiB are 20,971,520 bytes, less than the 30,000,000 that the route admits, so a file
  // slightly above the limit still gets this answer.
  if (!(file instanceof Blob) || file.size > 20 * 1024 * 1024) throw new HttpError(400)
  const content = Buffer.from(await file.arrayBuffer())
  // The token depends on the content alone. A second upload to the same key replaces the token and
  // the result of the check.
  target.token = createHash('md5').update(content).digest('hex')
  // An unreadable or very short file is stored all the same; the user hears of it only when
  // `judge` has run.
  target.isReadable = beginnings.some(beginning => content.subarray(0, beginning.length).equals(beginning))
  // The quotes belong to the ETag header, not to the token that `takeDeclaration` compares.
  // Without the second header, scripts of another origin couldn't read the ETag.
  return new Reply('text/plain', '', 204, {ETag: `"${target.token}"`, 'Access-Control-Expose-Headers': 'ETag'})
}

/** The first bytes of readable files: JPEG, PNG and PDF. */
const beginnings = ['ffd8ff', '89504e47', '25504446'].map(bytes => Buffer.from(bytes, 'hex'))

function takeDeclaration({world, user, read}: UserCall) {
  const {formularioId, dataFormulario} = read({
    ...form,
    dataFormulario: record({origen: text, archivosSubidos: whole, archivosTokens: or(list(text), [])}),
  })
  const declared = dueDeclarations(user).find(({id}) => id === formularioId)
  const uploads = [...world.declarationUploads.values()].filter(upload => upload.declaration === formularioId)
  // A token that matches no upload of this declaration becomes undefined, which fails the check
  // below.
  const files = dataFormulario.archivosTokens.map(token => uploads.find(upload => upload.token === token))
  // The first condition is needed because `every` is true for an empty list. With
  // `archivosSubidos` 2 but a single token, the second one fails and the answer is 400.
  const isComplete = files.length > 0 && files.length === dataFormulario.archivosSubidos && files.every(Boolean)
  if (!declared || !dataFormulario.origen || !isComplete) return answer({}, '400')
  // Set before the timer starts, so a repeated post within the 30 seconds finds nothing due and
  // gets 400.
  declared.state = 'inReview'
  // The back office needs time to check the documents.
  world.clock.after(30, () =>
    judge(
      world,
      declared,
      files.every(file => file?.isReadable),
    ),
  )
  return answer({}, goodCode)
}

function judge({clock}: World, declared: FundsDeclaration, isReadable: boolean) {
  if (isReadable) return void (declared.state = 'accepted')
  const correction = {kind: 'DOCUMENTO ILEGIBLE', message: 'NO PUDIMOS ABRIR UNO DE TUS DOCUMENTOS.'}
  // The user gets a full 15 days again, counted from the rejection and not from the deposit.
  return void Object.assign(declared, {state: 'due', correction, dueAt: clock.now() + daysToDeclare * day})
}
