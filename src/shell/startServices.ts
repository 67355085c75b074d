import {launchingMessage} from '../platform/launchingMessage'
import {afterHomeReached, afterSignIn} from '../session/home'
import {DeepLinkRouter} from '../session/links'

/*
 * Links, pushes, reports and remote configuration: nothing of it is needed for the first screen, so it is loaded in
 * one piece beside it.
 */
const services = () => import('./services')

DeepLinkRouter.follow = async link => (await services()).followLink(link)

afterSignIn.add(async () => {
  if (launchingMessage()) (await services()).updateMessageOnReadOnInitApp()
})

afterHomeReached.add(async () => (await services()).notifySessionListeners())

export async function startServices(): Promise<void> {
  await (await services()).prepareStartUp()
}
