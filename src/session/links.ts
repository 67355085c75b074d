import {isOpen, openOver} from '@/design/navigation'
import {log} from '@/platform/log'
import {afterLeaving, userDataState} from './appState'
import {perUser} from './perUser'

/*
 * Links into the app: from other apps, pushes, banners and the app's own features. Where each path leads stands in
 * one table, which the shell puts into `DeepLinkRouter.follow`.
 */

export const DeepLinkRouter = {
  /** Is followed as soon as a signed-in person has reached home. */
  pendingLink: undefined as string | undefined,
  follow: undefined as ((link: string) => Promise<void>) | undefined,
}

/** Opens what the link's path stands for; it waits for somebody to sign in, for home, and for new terms to be accepted. */
export async function redirectDynamicLink(link: string): Promise<void> {
  if (!userDataState.isSignedIn || userDataState.hasBlockingTerms || !isOpen('/hq')) {
    DeepLinkRouter.pendingLink = link
    return log.debug('[redirectDynamicLink] waits for home')
  }
  // Taken out first: what the link opens may lead home, where a waiting link is followed.
  DeepLinkRouter.pendingLink = undefined
  try {
    await openOver(() => DeepLinkRouter.follow?.(link))
  } catch (error) {
    log.error('[redirectDynamicLink] error=>  ', error)
  }
}

export async function doWeHavePendingDynamicLinks(from = 'any'): Promise<void> {
  log.debug(`[doWeHavePendingDynamicLinks] was called from ${from}`)
  if (DeepLinkRouter.pendingLink) await redirectDynamicLink(DeepLinkRouter.pendingLink)
}

type Action = () => unknown

/** Keeps one action for later; the latest one counts. */
class ActionSlot {
  private action: Action | undefined

  hold(action: Action) {
    this.action = action
  }

  clear() {
    this.action = undefined
  }

  get isEmpty() {
    return !this.action
  }

  async run(): Promise<void> {
    const {action} = this
    this.action = undefined
    await action?.()
  }
}

/** Runs when a signed-in person has reached home. */
export const PendingAction = new ActionSlot()

// What waited for one person is not for the next. A link that came before anybody has signed in stays, and so does the one
// that has opened the app: until home is reached nobody knows whose it is.
afterLeaving.add(wasSignedIn => {
  if (wasSignedIn) DeepLinkRouter.pendingLink = undefined
})

/** Somebody has signed in elsewhere. */
export function forgetWaitingLinks() {
  DeepLinkRouter.pendingLink = undefined
  PendingAction.clear()
}

/** Runs when the wallet's home has been loaded: links, scans and settings leave it here and open the wallet. */
export const PendingWalletAction = perUser(() => new ActionSlot())
