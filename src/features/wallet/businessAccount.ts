import {showWaiting} from '../../design/waiting'
import {poll} from '../../network/poll'
import {record, text} from '../../values/records'
import {getSavedPinOrAsk} from '../pin'
import {askWallet} from './walletApi'
import {wallet} from './WalletStore'

/** What the wallet has to know of a business. */
export type BusinessAccountRequest = {
  numeroCuenta: number
  versionTerminosCondiciones: number
  versionPoliticaPrivacidad: number
  dataComercio: {
    rut_comercio: string
    tipo_comercio: string
    razon_social: string
    nombre_fantasia: string
    giro: string
    direccion: string
    mail: string
    tax_extranjero: boolean
  }
}

const readCreated = record({cuentaId: text})

/** Asks for an account of the person's business; it exists only some time later. */
export async function createBusinessAccount(
  request: BusinessAccountRequest,
): Promise<{cuentaId: string} | {failure: string; detail?: string}> {
  const options = {showErrorDialog: false}
  const {code, message, detail, data} = await askWallet('gateway_usuarios_comercioscuentascrear', request, options)
  if (!code) {
    const cuentaId = await findUnheardAccount()
    return cuentaId ? {cuentaId} : {failure: 'Lo sentimos, ha ocurrido un error, intente nuevamente.'}
  }
  if (code !== '200') return {failure: message, detail}
  try {
    return readCreated(data)
  } catch {
    return {failure: 'Lo sentimos ha ocurrido validando la información, inténtelo nuevamente.'}
  }
}

/** An order whose answer was lost may have been carried out: its account is then there within seconds. */
function findUnheardAccount(): Promise<string | undefined> {
  const stopWaiting = showWaiting()
  return new Promise<string | undefined>(resolve => {
    const look = async () => {
      const isReached = (await wallet().refresh()) === 'ready'
      const id = wallet().businessAccount?.cuentaId
      if (isReached && !id) return 'again'
      resolve(id)
      return 'done'
    }
    poll(look, {every: 1000, times: 10, onLimit: () => resolve(undefined)})
  }).finally(stopWaiting)
}

/** "overdue" may be waited for once more, also by who has not given the PIN; "down" has to be tried another day. */
export type BusinessAccountState = 'ready' | 'overdue' | 'down'

const questions = 31

/** Waits until the new account is there and the wallet shows it. */
export function waitForBusinessAccount(cuentaId: string): Promise<BusinessAccountState> {
  return new Promise(resolve => {
    const askOnce = async () => {
      const {pinStatus} = await getSavedPinOrAsk()
      const state = pinStatus === 'valid' ? await stateOf(cuentaId) : 'overdue'
      // Its home has nothing to show before the wallet has told of it.
      const isShown = state !== 'ready' || (await wallet().refresh()) === 'ready'
      if (!state || !isShown) return 'again'
      resolve(state)
      return 'done'
    }
    poll(askOnce, {every: 1000, times: questions, onLimit: () => resolve('overdue')})
  })
}

async function stateOf(cuentaId: string): Promise<BusinessAccountState | undefined> {
  const options = {showLoading: false, showErrorDialog: false}
  const {code, isCertain} = await askWallet('gateway_cuentas_consultar', {cuentaId}, options)
  if (code === '200') return 'ready'
  // These say "not yet". Whoever waited for others, or without a line, would do so for a quarter of an hour.
  return isCertain && (code === '404' || code === '204') ? undefined : 'down'
}
