import {resultOf} from '@/network/operation'
import {poll} from '@/network/poll'
import {or, record, text} from '@/values/records'
import {getSavedPinOrAsk} from '@/features/pin'
import {changeWallet, inWallet} from './changeWallet'
import {askGateway} from './walletApi'
import {wallet} from './WalletStore'

/** The data of a business, with the keys of the back end. */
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

/** Milliseconds that the back end may need to create an account. */
const creationMs = 31_000

const readCreated = or(record({cuentaId: or(text, '')}), {cuentaId: ''})

/**
 * Requests a business account. Returns its number, or an empty text if the response has none. It takes some time until
 * the account can be used.
 */
export const createBusinessAccount = (request: BusinessAccountRequest) =>
  changeWallet(
    'gateway_usuarios_comercioscuentascrear',
    request,
    inWallet(() => {
      const {businessAccount, areAllAccountsKnown} = wallet()
      return businessAccount?.cuentaId ?? (areAllAccountsKnown ? false : undefined)
    }, creationMs),
    {read: data => readCreated(data).cuentaId, accepts: code => /^[23]/.test(code)},
  )

/**
 * "overdue": not ready yet, or the user has not given the PIN; they can wait once more. "down": they have to try again
 * on another day.
 */
type BusinessAccountState = 'ready' | 'overdue' | 'down'

const limits = {every: 1000, times: 31, within: 40_000}

/** Waits until the new account is there and the wallet shows it. */
export function waitForBusinessAccount(cuentaId: string): Promise<BusinessAccountState> {
  return new Promise(resolve => {
    const askOnce = async () => {
      const {pinStatus} = await getSavedPinOrAsk()
      const state = pinStatus === 'valid' ? await stateOf(cuentaId) : 'overdue'
      // The business home has nothing to show before the wallet's data has the account.
      const isShown = state !== 'ready' || ((await wallet().refresh()) === 'ready' && !!wallet().businessAccount)
      if (!state || !isShown) return 'again'
      resolve(state)
      return 'done'
    }
    poll(askOnce, {...limits, onLimit: () => resolve('overdue')})
  })
}

/**
 * Returns `undefined` while the account does not exist, or without a response. An account without a known number counts
 * as ready here, because only the wallet's data can show it.
 */
async function stateOf(cuentaId: string): Promise<BusinessAccountState | undefined> {
  if (!cuentaId) return 'ready'
  const options = {accepts: () => true, timeout: 5}
  const answer = await askGateway('gateway_cuentas_consultar', {cuentaId}, (_, {code}) => code, options)
  const states: Record<string, BusinessAccountState> = {'200': 'ready', '500': 'down'}
  return states[resultOf(answer) ?? '']
}
