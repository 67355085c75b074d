import {showAlert, showMessage} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {makeChange, tellUnmade} from '@/network/change'
import {AppConfig, paths} from '@/network/endpoints'
import {askPath, done, resultOf} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {fetchUserRecord, inRecord} from '@/session/userRecord'
import {list, optional, record, text, textOrEmpty, whole, type AnyText} from '@/values/records'
import {programmeCode} from '../membership'
import {programmeKeyForCode} from './programmes'

const programme = record({CodigoTipoFidelidad: whole, DescripcionTipoFidelidad: textOrEmpty})
const readChoice = record({tiposFidelidad: list(programme), fidelidadAsociada: optional(programme)})

/** The programmes that the user may choose from. Their present one is in the user's record. */
export type ProgrammeChoice = {code: number; name: AnyText}[]

/** Returns `undefined` after a failure, of which the user was told, or when the user has cancelled the request. */
export async function fetchProgrammeChoice(): Promise<ProgrammeChoice | undefined> {
  const fetched = await fetchOnPage(async () => {
    const answer = await askPath(paths.loyaltyQuery, {}, readChoice)
    const current = resultOf(answer)?.fidelidadAsociada?.CodigoTipoFidelidad
    // The programme may have been changed on another phone.
    if (current !== undefined && current !== programmeCode()) await fetchUserRecord()
    return answer
  }, 'Tipos de programas')
  if (!fetched) return undefined
  const choice = resultOf(fetched.answer)
  if (!choice?.tiposFidelidad.length) {
    await showMessage({
      message: 'Lo sentimos ha ocurrido un error obteniendo los datos de tu fidelidad, por favor revisa tu conexión',
      primaryLabel: 'Entendido',
    })
    return undefined
  }
  return choice.tiposFidelidad.map(({CodigoTipoFidelidad: code, DescripcionTipoFidelidad: name}) => ({code, name}))
}

const changeFailed = 'Lo sentimos ha ocurrido un error modificando la fidelidad'
const closed = {
  title: '¡Ouch! Esta fidelidad ya no está disponible.',
  message: 'Elige otra fidelidad y quédate atento a las próximas novedades.',
}

/** Returns `false` when the programme was not changed; the user has read why. */
export async function updateLoyaltyProgramme(code: number): Promise<boolean> {
  const answer = await makeChange(
    () =>
      askPath(paths.loyaltyUpdate, {CodigoTipoFidelidad: code, ValorFidelidad: programmeKeyForCode(code)}, readVerdict),
    inRecord(({fidelidadAsociada: {CodigoTipoFidelidad: now}}) => (now === undefined ? now : now === code && 'OK')),
  )
  if (answer.kind !== 'answer') {
    await tellUnmade(answer, {
      message: changeFailed,
      whether: 'cambió tu programa',
      next: 'Vuelve a abrir Brio: ahí verás en cuál estás.',
    })
    return false
  }
  if (answer.data === 'OK') {
    // A slow record would otherwise change the home of Brio while the user looks at it.
    userDataState.setProgramme(code)
    void recordProgrammeService(code)
    return true
  }
  await showAlert({
    kind: 'error',
    primaryLabel: 'Entendido',
    ...(answer.data === 'OK_0002' ? closed : {message: changeFailed}),
  })
  return false
}

const readVerdict = (data: unknown) => record({CodigoRespuesta: text})(data).CodigoRespuesta

/** Records the partner service that belongs to the programme, in the background. */
const recordProgrammeService = (code: number) =>
  makeChange(
    () =>
      askPath(paths.loyaltyPartners, {servicio: code === 0 ? 'SinFidelidad' : 'Lanpass'}, done, {
        baseUrl: AppConfig.endpoints.securityBase,
      }),
    'again',
    {showLoader: false},
  )
