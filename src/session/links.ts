import {isOpen, openOver} from '@/design/navigation'
import {log} from '@/platform/log'
import {afterLeaving, userDataState} from './appState'
import {perUser} from './perUser'

/*
 * Links into the app from other apps, pushes, banners and the app's own features. The shell sets
 * `DeepLinkRouter.follow` to a table of all paths.
 */

export const DeepLinkRouter = {
  /** Followed as soon as the user has reached home. */
  pendingLink: undefined as string | undefined,
  follow: undefined as ((link: string) => Promise<void>) | undefined,
}

/** Whether a link leads to home, which opens after each start and sign-in. */
export const leadsHome = (link: string) => /^(https?:\/\/[^/]+)?\/home\/?(\?|$)/.test(link)

/**
 * Keeps a link until the user has reached home. One that leads there needs nothing more: it would close what the user
 * has opened from home meanwhile.
 */
export function keepForHome(link: string) {
  DeepLinkRouter.pendingLink = leadsHome(link) ? undefined : link
}

/**
 * Opens the page of a link. The link waits until the user has signed in, home is open, and required terms are accepted.
 */
export async function redirectDynamicLink(link: string): Promise<void> {
  if (!userDataState.isSignedIn || userDataState.hasBlockingTerms || !isOpen('/hq')) {
    keepForHome(link)
    return log.debug('[redirectDynamicLink] waits for home')
  }
  // Cleared first: the link may lead to home, which follows waiting links.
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

/** Keeps one action for later. The latest one replaces the others. */
class ActionSlot {
  action: Action | undefined

  hold(action: Action) {
    this.action = action
  }

  clear() {
    this.action = undefined
  }

  /** Drops this action, but not one that has replaced it. */
  drop(action: Action | undefined) {
    if (this.action === action) this.clear()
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

/** Runs when the user has reached home. */
export const PendingAction = new ActionSlot()

// Deletes a waiting link together with the session of its user. A link that has started the app waits in
// `PendingAction` and stays, because it may be meant for the user who signs in next.
afterLeaving.add(wasSignedIn => {
  if (wasSignedIn) DeepLinkRouter.pendingLink = undefined
})

/** Called when a user has signed in or out in another tab. */
export function forgetWaitingLinks() {
  DeepLinkRouter.pendingLink = undefined
  PendingAction.clear()
}

/** Runs when the wallet's home is loaded. Links, scans and settings set it and then open the wallet. */
export const PendingWalletAction = perUser(() => new ActionSlot())
