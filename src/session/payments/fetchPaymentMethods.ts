import {runInAction} from 'mobx'
import {paths} from '@/network/endpoints'
import {askPath, resultOf} from '@/network/operation'
import {list, record} from '@/values/records'
import {isWalletSessionStored} from '../keys/walletSession'
import {userDataState} from '../appState'
import {nextSequenceNumber} from '../sequenceNumber'
import {rememberPerson} from '../perUser'
import {walletAccount, walletMethod, readPaymentMethod, type PaymentMethod} from './paymentMethods'
import {walletStateOf} from './walletStates'

const readAnswer = record({formasDePago: list(readPaymentMethod)})

/** Updates the user's payment methods. Returns `false` on failure, which the caller has to show. */
export async function fetchPaymentMethods(): Promise<boolean> {
  const isSamePerson = rememberPerson()
  const askedAt = nextSequenceNumber()
  const methods = resultOf(await askPath(paths.paymentMethods, {}, readAnswer, {method: 'GET'}))?.formasDePago
  if (!isSamePerson()) return false
  if (!methods) {
    userDataState.doubtPaymentMethods()
    return false
  }
  await noteWalletState(methods)
  if (!isSamePerson()) return false
  userDataState.setPaymentMethods(methods, askedAt)
  return true
}

/** Loads whether the wallet can still pay. After a failure that is unknown. */
export async function refreshWalletState(): Promise<void> {
  const account = walletAccount()
  if (!(await fetchPaymentMethods())) runInAction(() => (account.state = 'REFRESH'))
}

/** Stores the state of the wallet account. An active account can pay only from a phone that has its session. */
export async function noteWalletState(methods: PaymentMethod[]) {
  const state = walletMethod(methods)?.description
  if (!state) return
  const account = walletAccount()
  const isHere = state !== 'ACTIVA' || (await isWalletSessionStored())
  runInAction(() => (account.state = isHere ? walletStateOf(state) : 'INACTIVO'))
}
