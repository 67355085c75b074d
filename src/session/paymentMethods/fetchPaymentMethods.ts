import {runInAction} from 'mobx'
import {paths} from '@/network/endpoints'
import {askPath, resultOf} from '@/network/operation'
import {list, record} from '@/values/records'
import {isWalletSessionStored} from '../keys/walletSession'
import {userDataState} from '../appState'
import {nextSequenceNumber} from '../sequenceNumber'
import {perUser, rememberPerson} from '../perUser'
import {walletAccount, walletMethod, readPaymentMethod, type PaymentMethod} from './paymentMethods'
import {walletStateOf, type WalletState} from './walletStates'

const readAnswer = record({formasDePago: list(readPaymentMethod)})

const lastRequest = perUser(() => ({sentAt: -Infinity, answer: Promise.resolve(false)}))

/** Updates the user's payment methods. Returns `false` on failure, which the caller has to show. */
export function fetchPaymentMethods(): Promise<boolean> {
  const answer = askForMethods()
  Object.assign(lastRequest(), {sentAt: Date.now(), answer})
  return answer
}

/** Milliseconds between the request of a flow that opens a checkout and the moment when its page is visible. */
const openingMs = 5000

/** For a part of a page that opens: uses the response to a request that the flow has just sent, unless it has failed. */
async function needPaymentMethods(): Promise<boolean> {
  const isSamePerson = rememberPerson()
  const {sentAt, answer} = lastRequest()
  if (Math.abs(Date.now() - sentAt) < openingMs && (await answer)) return true
  return isSamePerson() && fetchPaymentMethods()
}

async function askForMethods(): Promise<boolean> {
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
export async function refreshWalletState({isOpening = false} = {}): Promise<void> {
  const account = walletAccount()
  if (!(await (isOpening ? needPaymentMethods() : fetchPaymentMethods())))
    runInAction(() => (account.state = 'REFRESH'))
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
