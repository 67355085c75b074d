import {uploadFile, type PickedFile} from '../../../platform/storage/files'
import {log} from '../../../platform/log'
import {flag, map, or, readableList, record, text, whole, type Read} from '../../../values/records'
import {heedClosedSession} from '../accountStates/heedClosedSession'
import {readAnswer, sendWithPin} from '../walletApi'
import {wallet} from '../WalletStore'

const readDeclaration = record({
  formularioId: text,
  formVersionId: whole,
  origenTitulo: text,
  moneda: text,
  /** Seconds since 1970. */
  fechaVencimientoEpoch: whole,
  fechaCreacionEpoch: whole,
  transaccionOrigen: text,
  monto: whole,
  /** It was refused, and has to be made again. */
  isReintentado: flag,
  correccionTipo: or(text, ''),
  correccionMsg: or(text, ''),
})

/** Money that came in, of which the person has to tell where it comes from. */
export type FundsDeclaration = Read<typeof readDeclaration>

/**
 * What these operations answer is JSON inside a text, which only those that tell something need to have. Nothing when they
 * have refused, or nobody has answered.
 */
async function askForm(operation: string, data: Record<string, unknown>, showLoading = true) {
  const result = await sendWithPin(operation, data, {showLoading, showErrorDialog: false})
  if (result?.hasError) heedClosedSession(readAnswer(result.jsonResponse.data ?? {}).statusCode)
  if (!result || result.hasError) return undefined
  const {status_code, body} = record({status_code: or(text, ''), body: or(text, '{}')})(result.jsonResponse.data ?? {})
  return status_code === '200' ? {data: () => map(JSON.parse(body)).data} : undefined
}

/** Nothing when that has failed. */
async function orNothing<T>(name: string, run: () => Promise<T | undefined>): Promise<T | undefined> {
  try {
    return await run()
  } catch (error) {
    log.error(`[${name}] error: `, error)
    return undefined
  }
}

export const listDeclarations = (): Promise<FundsDeclaration[] | undefined> =>
  orNothing('listDeclarations', async () => {
    const cuentaId = wallet().accounts[0]?.cuentaId ?? ''
    const answer = await askForm('formularios_formularios_get', {cuentaId})
    return answer && readDeclarations(answer.data())
  })

export const readDeclarations = readableList((element): FundsDeclaration => {
  const {glosaTransaccion, ...own} = map(element)
  // What the form itself says holds over what its transaction says.
  return readDeclaration({...(glosaTransaccion as object), ...own})
})

const readTarget = record({url: text, fields: map})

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

/** Puts the files where the wallet looks for them; what names them there, or nothing when one of them did not arrive. */
export const uploadDocuments = ({formularioId, formVersionId}: Form, files: PickedFile[], isLeft: AbortSignal) =>
  orNothing('uploadDocuments', async () => {
    const nombresArchivos = files.map(({name}) => name)
    const request = {formularioId, formVersionId, nombresArchivos}
    const answer = await askForm('formularios_signedurl_get', request, false)
    const targets = Object.values(map(map(answer?.data()).urls)).map(target => readTarget(target))
    if (targets.length !== files.length) throw new Error('Not every file has its place')
    const tokens: string[] = []
    for (const [index, {url, fields}] of targets.entries()) {
      if (isLeft.aborted) return undefined
      const values = formFields.map(field => [field, or(text, '')(fields[field])] as const)
      const {status, etag} = await uploadFile(url, Object.fromEntries(values), files[index]!, isLeft)
      if (status !== 204) throw new Error(`The storage answered ${status}`)
      // It comes in quotes.
      if (etag) tokens.push(text(JSON.parse(etag)))
    }
    return tokens
  })

type Declared = {form: Form; origin: string; fileCount: number; tokens: string[]}

/** Whether the wallet has taken the declaration. */
export async function submitDeclaration({form, origin, fileCount, tokens}: Declared): Promise<boolean> {
  const {formularioId, formVersionId} = form
  const dataFormulario = {origen: origin, archivosSubidos: fileCount, archivosTokens: tokens.length ? tokens : null}
  const request = {formularioId, formVersionId, dataFormulario}
  const isTaken = await orNothing('submitDeclaration', async () => {
    const answer = await askForm('formularios_formulario_post', request)
    return answer !== undefined
  })
  if (isTaken) return true
  // The answer may have been lost: then it is no longer among those that are due.
  const due = await listDeclarations()
  return !!due && due.every(declaration => declaration.formularioId !== formularioId)
}
