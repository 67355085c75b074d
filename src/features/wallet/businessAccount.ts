import {resultOf} from '@/network/operation'
import {poll} from '@/network/poll'
import {or, record, text} from '@/values/records'
import {getSavedPinOrAsk} from '@/features/pin'
import {changeWallet, inWallet} from './changeWallet'
import {askGateway} from './walletApi'
import {wallet} from './WalletStore'

/** What the wallet needs to know about a business. */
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
const toAppear = 31_000

const readCreated = or(record({cuentaId: or(text, '')}), {cuentaId: ''})

/**
 * Asks for an account of the person's business. Returns its number, or an empty text where only the wallet will tell it.
 * The account can be used some time later.
 */
export const createBusinessAccount = (request: BusinessAccountRequest) =>
  changeWallet(
    'gateway_usuarios_comercioscuentascrear',
    request,
    inWallet(() => {
      const {businessAccount, areAllAccountsKnown} = wallet()
      return businessAccount?.cuentaId ?? (areAllAccountsKnown ? false : undefined)
    }, toAppear),
    {read: data => readCreated(data).cuentaId, accepts: code => /^[23]/.test(code)},
  )

/** After "overdue", also without the PIN, the user can wait once more. "down" has to be tried another day. */
type BusinessAccountState = 'ready' | 'overdue' | 'down'

const questions = {every: 1000, times: 31, within: 40_000}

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
    poll(askOnce, {...questions, onLimit: () => resolve('overdue')})
  })
}

/** Returns `undefined` while the account does not exist or nobody responds. Without a number only the home can tell. */
async function stateOf(cuentaId: string): Promise<BusinessAccountState | undefined> {
  if (!cuentaId) return 'ready'
  const options = {accepts: () => true, timeout: 5}
  const answer = await askGateway('gateway_cuentas_consultar', {cuentaId}, (_, {code}) => code, options)
  const states: Record<string, BusinessAccountState> = {'200': 'ready', '500': 'down'}
  return states[resultOf(answer) ?? '']
}
