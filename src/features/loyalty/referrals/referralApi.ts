import {makeChange} from '@/network/change'
import {paths} from '@/network/endpoints'
import {askOperation, done, resultOf, type Refused} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {fetchAsyncHomeInfoFromAPI} from '@/session/userRecord'
import {lacks, list, optional, or, orUnreadable, record, text, textOrEmpty, whole, type Read} from '@/values/records'

const shareData = record({referidoId: text, mensajeParaCompartir: optional(text)})

const friend = record({
  nombreUsuarioDestino: textOrEmpty,
  apellidoUsuarioDestino: textOrEmpty,
  estado: optional(text),
  mensajeEstado: textOrEmpty,
})

const activity = record({
  contadorCanjeados: or(whole, 0),
  contadorPendienteTotales: or(whole, 0),
  canjes: or(list(friend), []),
})

/** The user's own code, and the message with which they invite friends. */
export type ReferralShareData = Read<typeof shareData>
/** The state of the invitations. */
export type ReferralActivity = Read<typeof activity>

export const fetchReferralCode = async () =>
  resultOf(await askOperation(paths.referrals, 'REFERIDO_POST', {}, result => shareData(result)))

export const fetchReferralActivity = async () =>
  resultOf(await askOperation(paths.referrals, 'INFORMACIONORIGEN_GET', {}, result => activity(result)))

/** Redeems a code, which brings coupons. They don't tell their code: any that was not there before the request counts. */
export function redeemReferralCode(referidoId: string) {
  // With "500" the reason is in `dataError`.
  const refuses = (code: string) => code === '500'
  return makeChange(() => askOperation(paths.referrals, 'CANJE_POST', {referidoId}, done, {refuses}), {
    look: async () => ((await refreshCampaigns('cupones')) ? userDataState.current.cupones : undefined),
    shows: (now, before) => before && now.some(({cuponId}) => lacks(before, known => known.cuponId === cuponId)),
    catchUp: fetchAsyncHomeInfoFromAPI,
  })
}

const refusalTexts = record({
  tituloError: orUnreadable(text, '¡Houston! algo pasó'),
  bajadaError: orUnreadable(text, 'Tuvimos un error en el sistema, porfavor \ninténtalo más tarde'),
})

export const tryLater = 'Por favor vuelve a intentarlo más tarde'

/** Returns the back end's reason for refusing a code. */
export function explainRefusal({code, details}: Refused) {
  const {tituloError: title, bajadaError: message} = details.dataError
    ? orUnreadable(refusalTexts, refusalTexts({}))(details.dataError)
    : {tituloError: 'Tuvimos un problema', bajadaError: tryLater}
  return {title, message, reason: code === '500' ? '500' : message}
}
