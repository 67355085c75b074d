import {fetchPages} from '../../design/fetchPages'
import {openRoutes} from '../../design/navigation'
import {returnHome} from '../../session/home'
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

/** The same with its outcome. Who finds the wallet's session closed may open it anew on the way. */
export async function requestPinFromUser(reason = pinPrompt): Promise<PinResult> {
  const result = await openPinPage(reason)
  if (result.pinStatus !== 'invalid') return result
  const pin = await (await loadPages())?.recoverSession()
  return pin ? {pinStatus: 'valid', pin} : result
}

/** Before money moves or the wallet's settings change. The caller tells what a closed session means for it. */
export const requestPinAuthorization = (reason = 'Autoriza con tu PIN de seguridad') => openPinPage(reason)

/** Asks nobody who has typed the PIN within the last ten minutes. */
export const getSavedPinOrRequest = () => savedPinOr(requestPinFromUser)

/** Asks who has not typed it within the last seconds: for what shall not happen on a phone left lying about. */
export const requestPinUnlessJustGiven = () => savedPinOr(requestPinFromUser, getPinJustGiven)

/** The same for callers that have a message of their own for a closed session. */
export const getSavedPinOrAsk = () => savedPinOr(() => openPinPage(pinPrompt))

async function savedPinOr(ask: () => Promise<PinResult>, getSaved = getPinSavedLocally): Promise<PinResult> {
  const pin = await getSaved()
  return pin ? {pinStatus: 'valid', pin} : ask()
}

async function openPinPage(title: string): Promise<PinResult> {
  const pages = await loadPages()
  return pages ? pages.openPinPage(title) : {pinStatus: 'cancel', pin: ''}
}

/** The pages come with the first question. */
export const loadPages = () => fetchPages(() => import('./screens'))

/** Inside the wallet the PIN is asked for again; who does not give it has to leave. */
afterPinExpired.add(async () => {
  const routes = openRoutes().map(({name}) => name)
  // Web pages, and questions such as the PIN itself, are not interrupted.
  if (!routes.includes('/orvelpay') || ['page', '/pagina'].includes(routes.at(-1)!)) return
  if (!(await askPin())) await returnHome()
})
