import {showAlert, showMessage} from '../../../design/dialogs'
import {AppConfig, paths} from '../../../network/endpoints'
import {askPath, resultOf} from '../../../network/operation'
import {sendSignedPost} from '../../../network/signedPost'
import {log} from '../../../platform/log'
import {or, readableList, record, text, whole} from '../../../values/records'
import {programmeKeyForCode} from './programmes'

const programme = record({CodigoTipoFidelidad: whole, DescripcionTipoFidelidad: or(text, '')})
const readChoice = record({tiposFidelidad: readableList(programme), fidelidadAsociada: programme})

/** The programmes that somebody may choose from, and the one they are in. */
export type ProgrammeChoice = {current: number; options: {code: number; name: string}[]}

/** Nothing when it could not be had; the person has been told. */
export async function fetchProgrammeChoice(): Promise<ProgrammeChoice | undefined> {
  const choice = resultOf(await askPath(paths.loyaltyQuery, {}, readChoice, {showLoader: true}))
  if (!choice) {
    await showMessage({
      message: 'Lo sentimos ha ocurrido un error obteniendo los datos de tu fidelidad, por favor revisa tu conexión',
      primaryLabel: 'Entendido',
    })
    return undefined
  }
  return {
    current: choice.fidelidadAsociada.CodigoTipoFidelidad,
    options: choice.tiposFidelidad.map(({CodigoTipoFidelidad: code, DescripcionTipoFidelidad: name}) => ({code, name})),
  }
}

const changeFailed = 'Lo sentimos ha ocurrido un error modificando la fidelidad'
const closed = {
  title: '¡Ouch! Esta fidelidad ya no está disponible.',
  message: 'Elige otra fidelidad y quédate atento a las próximas novedades.',
}

/** False when the person stays in their programme; they know why. */
export async function updateLoyaltyProgramme(code: number): Promise<boolean> {
  const {hasError, jsonResponse} = await sendSignedPost(
    paths.loyaltyUpdate,
    {CodigoTipoFidelidad: code, ValorFidelidad: programmeKeyForCode(code)},
    {baseUrl: AppConfig.endpoints.peopleBase, errorMessage: changeFailed},
  )
  if (hasError) return false
  const answer = (jsonResponse.data as {CodigoRespuesta?: unknown} | undefined)?.CodigoRespuesta
  if (answer === 'OK') {
    void recordProgrammeService(code)
    return true
  }
  await showAlert({
    kind: 'error',
    primaryLabel: 'Entendido',
    ...(answer === 'OK_0002' ? closed : {message: changeFailed}),
  })
  return false
}

/** Tells which partner's service follows from the programme; nobody waits for it. */
async function recordProgrammeService(code: number): Promise<void> {
  const servicio = code === 0 ? 'SinFidelidad' : 'Lanpass'
  const options = {checkStatus: false, showLoader: false}
  const {hasError, jsonResponse} = await sendSignedPost(paths.loyaltyPartners, {servicio}, options)
  if (hasError || jsonResponse.statusCode !== '200') log.debug('[postSaveFidelity()] => ', jsonResponse.statusCode)
}
