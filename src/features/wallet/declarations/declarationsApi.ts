import {Loadable} from '@/design/loading/Loadable'
import {uploadFile, type PickedFile} from '@/platform/storage/files'
import {makeChange} from '@/network/change'
import {done, resultOf, unlessRefused, type Answer} from '@/network/operation'
import {log} from '@/platform/log'
import {perUser} from '@/session/perUser'
import {flag, lacks, list, map, optional, or, record, text, textOrEmpty, whole, type Read} from '@/values/records'
import {heedClosedSession} from '../accountStates/heedClosedSession'
import {askGateway} from '../walletApi'
import {wallet} from '../WalletStore'

/** Only the ids are required: a declaration can be sent even if the other keys are missing. */
const readDeclaration = record({
  formularioId: text,
  formVersionId: whole,
  origenTitulo: textOrEmpty,
  /** Seconds since 1970. */
  fechaVencimientoEpoch: optional(whole),
  fechaCreacionEpoch: optional(whole),
  monto: optional(whole),
  /** The declaration was rejected and has to be sent again. */
  isReintentado: optional(flag),
  correccionTipo: textOrEmpty,
  correccionMsg: textOrEmpty,
})

/** A deposit whose origin the user has to declare. */
export type FundsDeclaration = Read<typeof readDeclaration>

async function fetchDeclarations(): Promise<FundsDeclaration[] | undefined> {
  const account = (await wallet().homeData.need()) && wallet().accounts[0]
  if (!account) return undefined
  const {cuentaId} = account
  const answer = await askGateway('formularios_formularios_get', {cuentaId}, data => readDeclarations(data))
  return resultOf(heedClosedSession(answer))
}

/** The declarations that the user still has to send. */
export const dueDeclarations = perUser(() => new Loadable(fetchDeclarations))

/** Leaves out only entries without ids, because a declaration that is missing in the list counts as accepted. */
export const readDeclarations = list((element, at): FundsDeclaration => {
  const {glosaTransaccion, ...own} = map(element, at)
  // The declaration's own keys take precedence over those of its transaction.
  return readDeclaration({...optional(map)(glosaTransaccion), ...own}, at)
})

const readTarget = record({url: text, fields: map})
const readField = or(text, '')

const formFields = [
  'x-amz-server-side-encryption',
  'x-amz-meta-form',
  'x-amz-meta-form-date',
  'x-amz-algorithm',
  'x-amz-credential',
  'x-amz-date',
  'x-amz-security-token',
  'policy',
  'x-amz-signature',
  'key',
]

type Form = Pick<FundsDeclaration, 'formularioId' | 'formVersionId'>

/** Uploads the files. Returns their tokens, or `undefined` when one of them could not be uploaded. */
export async function uploadDocuments(
  {formularioId, formVersionId}: Form,
  files: PickedFile[],
  isLeft: AbortSignal,
): Promise<string[] | undefined> {
  const request = {formularioId, formVersionId, nombresArchivos: files.map(({name}) => name)}
  const answer = await askGateway('formularios_signedurl_get', request, data =>
    Object.values(map(map(data).urls)).map(target => readTarget(target)),
  )
  const targets = resultOf(answer)
  try {
    if (targets?.length !== files.length) throw new Error('Not every file has its place')
    const tokens: string[] = []
    for (const [index, {url, fields}] of targets.entries()) {
      if (isLeft.aborted) return undefined
      const values = formFields.map(field => [field, readField(fields[field])] as const)
      const {status, etag} = await uploadFile(url, Object.fromEntries(values), files[index]!, isLeft)
      if (status !== 204) throw new Error(`The storage answered ${status}`)
      // The ETag is in quotes.
      if (etag) tokens.push(text(JSON.parse(etag)))
    }
    return tokens
  } catch (error) {
    log.error('[uploadDocuments] error: ', error)
    return undefined
  }
}

type Declared = {
  form: Form
  origin: string
  fileCount: number
  /** `undefined` when the files could not be uploaded. */
  tokens: string[] | undefined
}

/**
 * Sends a declaration. Without `tokens` it sends nothing, and only checks whether an earlier attempt was accepted: the
 * wallet refuses uploads for accepted declarations, too.
 */
export const submitDeclaration = ({form, origin, fileCount, tokens}: Declared): Promise<Answer<unknown>> => {
  const {formularioId, formVersionId} = form
  const dataFormulario = {origen: origin, archivosSubidos: fileCount, archivosTokens: tokens?.length ? tokens : null}
  const request = {formularioId, formVersionId, dataFormulario}
  const send = (): Promise<Answer<unknown>> =>
    askGateway('formularios_formulario_post', request, done, {accepts: unlessRefused})
  return makeChange(tokens ? send : async () => ({kind: 'lost'}), {
    before: dueDeclarations().value,
    look: dueDeclarations().latest,
    shows: due => lacks(due, declaration => declaration.formularioId === formularioId),
  })
}
