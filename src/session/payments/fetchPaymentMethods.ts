import {runInAction} from 'mobx'
import {paths} from '@/network/endpoints'
import {askPath, resultOf} from '@/network/operation'
import {list, record} from '@/values/records'
import {isWalletSessionStored} from '../keys/walletSession'
import {userDataState} from '../appState'
import {nextSequenceNumber} from '../sequenceNumber'
import {rememberPerson} from '../perUser'
import {walletAccount, walletMethod, readPaymentMethod, type PaymentMethod} from './paymentMethods'
import {walletStateOf, type WalletState} from './walletStates'

const readAnswer = record({formasDePago: list(readPaymentMethod)})

/** Updates the user's payment methods. Returns `false` on failure, which the caller has to show. */
export async function fetchPaymentMethods(): Promise<boolean> {
  const isSamePerson = rememberPerson()
  const askedAt = nextSequenceNumber()
  const methods = resultOf(await askPath(paths.paymentMethods, {}, readAnswer, {method: 'GET'}))?.formasDePago
  const state = methods && (await readWalletState(methods))
  if (!isSamePerson()) return false
  // The response to a newer request counts, even if this one has failed.
  if (userDataState.hasNewerPaymentMethods(askedAt)) return true
  if (!methods) {
    userDataState.doubtPaymentMethods()
    return false
  }
  setWalletState(state)
  userDataState.setPaymentMethods(methods, askedAt)
  return true
}

/** Loads whether the wallet can still pay. After a failure that is unknown. */
export async function refreshWalletState(): Promise<void> {
  const account = walletAccount()
  if (!(await fetchPaymentMethods())) runInAction(() => (account.state = 'REFRESH'))
}

/** Stores the state of the wallet account. */
export async function noteWalletState(methods: PaymentMethod[]) {
  const isSamePerson = rememberPerson()
  const state = await readWalletState(methods)
  if (isSamePerson()) setWalletState(state)
}

/** Returns the state of the wallet account. An active one can pay only from a phone that has its session. */
async function readWalletState(methods: PaymentMethod[]): Promise<WalletState | undefined> {
  const state = walletMethod(methods)?.description
  if (!state) return undefined
  return state !== 'ACTIVA' || (await isWalletSessionStored()) ? walletStateOf(state) : 'INACTIVO'
}

function setWalletState(state: WalletState | undefined) {
  if (state) runInAction(() => (walletAccount().state = state))
}
