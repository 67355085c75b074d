import {fetchPages} from '@/design/fetchPages'
import {closeServiceOf, currentPageName, isOpen, untilStack} from '@/design/navigation'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {forgetReturn} from '@/platform/lifecycle'
import {perUser, rememberPerson} from '@/session/perUser'
import type {PinResult} from './PinPageController'
import {afterPinExpired, getPinJustGiven, getPinSavedLocally} from './savedPin'
import {pinPrompt} from './typing'

/**
 * Asks for the wallet's PIN and has the back end check it. Returns `undefined` when the user has left: then the caller
 * has nothing to do. `const pin = await askPin('Confirma tu pago')`
 */
export async function askPin(reason = pinPrompt): Promise<string | undefined> {
  return (await requestPinFromUser(reason)).pin || undefined
}

/**
 * Asks for the PIN like `askPin`, and returns the outcome, too. If the wallet's session is closed, the user can open a
 * new one here; otherwise the wallet closes.
 */
export async function requestPinFromUser(reason = pinPrompt): Promise<PinResult> {
  const result = await openPinPage(reason)
  if (result.pinStatus !== 'invalid') return result
  const pin = await whileAsking(async () => (await loadPages())?.recoverSession())
  if (pin) return {pinStatus: 'valid', pin}
  closeServiceOf(walletHome)
  return result
}

/** Asks for the PIN for payments and settings of the wallet. The caller explains a closed session to the user. */
export const requestPinAuthorization = (reason = 'Autoriza con tu PIN de seguridad') => openPinPage(reason)

/** The old PIN of a payment for which the user did not want to type the new one. */
const declined = perUser(() => ({pin: ''}))

/**
 * Returns the stored PIN if the user has typed it within the last ten minutes, and asks for it otherwise. A user who
 * cancels inside the wallet leaves the wallet. `typed` is the PIN with which the user has authorised a payment: its
 * requests need no other one, unless a new PIN has replaced it.
 */
export const getSavedPinOrRequest = (typed?: string) =>
  savedPinOr(async () => {
    if (typed && !WalletSessionCredentials.isPinNew) return {pinStatus: 'valid', pin: typed}
    // The payment goes on requesting its state, and must not ask for the PIN each time.
    if (typed && typed === declined().pin) return {pinStatus: 'cancel', pin: ''}
    const result = await requestPinFromUser()
    if (typed && result.pinStatus !== 'valid') declined().pin = typed
    if (result.pinStatus === 'cancel' && isInWallet()) closeServiceOf(walletHome)
    return result
  })

/** Like `getSavedPinOrRequest`, for a page with the user's input: a user who cancels stays there. */
export const requestPinIfExpired = () => savedPinOr(requestPinFromUser)

/** Asks for the PIN unless the user has typed it within the last seconds. Protects a phone that was left unattended. */
export const requestPinUnlessJustGiven = () => savedPinOr(requestPinFromUser, getPinJustGiven)

/** Like `getSavedPinOrRequest`, for callers that have their own message for a closed session. */
export const getSavedPinOrAsk = () => savedPinOr(() => openPinPage(pinPrompt))

async function savedPinOr(ask: () => Promise<PinResult>, getSaved = getPinSavedLocally): Promise<PinResult> {
  const pin = await getSaved()
  return pin ? {pinStatus: 'valid', pin} : ask()
}

const openPinPage = (title: string) =>
  whileAsking<PinResult>(async () => {
    const result = await (await loadPages())?.openPinPage(title)
    // Otherwise a list that the user has just come back to would ask for the PIN again.
    if (result?.pinStatus !== 'valid') forgetReturn()
    return result ?? {pinStatus: 'cancel', pin: ''}
  })

let questions = 0

async function whileAsking<Result>(ask: () => Promise<Result>): Promise<Result> {
  questions++
  try {
    return await ask()
  } finally {
    questions--
  }
}

/** Loads the code of the PIN pages on first use. */
export const loadPages = () => fetchPages(() => import('./screens'))

/* Inside the wallet the PIN is requested again as soon as it has expired. */
afterPinExpired.add(async () => {
  const isSamePerson = rememberPerson()
  // Users elsewhere in the app or on a web page are not interrupted: the PIN is requested when they come back.
  await untilStack(() => !isOpen(walletHome) || isInWallet())
  // The user is not asked again while they type their PIN or choose a new one.
  const isAsked = questions > 0 || isOpen('/orvelpay/cambiar-pin')
  if (isSamePerson() && isOpen(walletHome) && !isAsked) await getSavedPinOrRequest()
})

const walletHome = '/orvelpay'

const isInWallet = () => !!currentPageName()?.startsWith(walletHome)
