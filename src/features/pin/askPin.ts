import {fetchPages} from '@/design/fetchPages'
import {closeServiceOf, currentPageName, isOpen, untilStack} from '@/design/navigation'
import {rememberPerson} from '@/session/perUser'
import type {PinResult} from './PinPageController'
import {afterPinExpired, getPinJustGiven, getPinSavedLocally} from './savedPin'
import {pinPrompt} from './typing'

/**
 * Asks for the wallet's PIN and has the back end check it. Gives nothing when the person has left: then there is
 * nothing to do. `const pin = await askPin('Confirma tu pago')`
 */
export async function askPin(reason = pinPrompt): Promise<string | undefined> {
  return (await requestPinFromUser(reason)).pin || undefined
}

/** The same with its outcome. Who finds the wallet's session closed may open it anew on the way, or has to leave. */
export async function requestPinFromUser(reason = pinPrompt): Promise<PinResult> {
  const result = await openPinPage(reason)
  if (result.pinStatus !== 'invalid') return result
  const pin = await whileAsking(async () => (await loadPages())?.recoverSession())
  if (pin) return {pinStatus: 'valid', pin}
  closeServiceOf(walletHome)
  return result
}

/** Before money moves or the wallet's settings change. The caller tells what a closed session means for it. */
export const requestPinAuthorization = (reason = 'Autoriza con tu PIN de seguridad') => openPinPage(reason)

/** Asks nobody who has typed the PIN within the last ten minutes. Who is in the wallet and does not give it has to leave. */
export const getSavedPinOrRequest = () =>
  savedPinOr(async () => {
    const result = await requestPinFromUser()
    if (result.pinStatus === 'cancel' && isInWallet()) closeServiceOf(walletHome)
    return result
  })

/** Asks who has not typed it within the last seconds: for what shall not happen on a phone left lying about. */
export const requestPinUnlessJustGiven = () => savedPinOr(requestPinFromUser, getPinJustGiven)

/** The same for callers that have a message of their own for a closed session. */
export const getSavedPinOrAsk = () => savedPinOr(() => openPinPage(pinPrompt))

async function savedPinOr(ask: () => Promise<PinResult>, getSaved = getPinSavedLocally): Promise<PinResult> {
  const pin = await getSaved()
  return pin ? {pinStatus: 'valid', pin} : ask()
}

const openPinPage = (title: string) =>
  whileAsking<PinResult>(async () => {
    const pages = await loadPages()
    return pages ? pages.openPinPage(title) : {pinStatus: 'cancel', pin: ''}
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

/** The pages come with the first question. */
export const loadPages = () => fetchPages(() => import('./screens'))

/** Inside the wallet the PIN is asked for again. */
afterPinExpired.add(async () => {
  const isSamePerson = rememberPerson()
  // Nobody is interrupted elsewhere, nor on a web page: the question follows as soon as they are back.
  await untilStack(() => !isOpen(walletHome) || isInWallet())
  // Whoever types their PIN, or chooses a new one, is not asked for it as well.
  const isAsked = questions > 0 || isOpen('/orvelpay/cambiar-pin')
  if (isSamePerson() && isOpen(walletHome) && !isAsked) await getSavedPinOrRequest()
})

const walletHome = '/orvelpay'

const isInWallet = () => !!currentPageName()?.startsWith(walletHome)
