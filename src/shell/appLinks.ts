import {AppConfig} from '@/network/endpoints'
import {initialLink, onLink} from '@/platform/pages/appLinks'
import {launchURL} from '@/platform/launchURL'
import {log} from '@/platform/log'
import {hasReachedHome} from '@/session/home'
import {leadsHome, PendingAction, redirectDynamicLink} from '@/session/links'

/** Milliseconds. Home appears before the link that started the app opens its page. */
const delay = 1000

function isOwnLink(link: string): boolean {
  const {dynamicLinkDomain, appLinkDomain} = AppConfig.endpoints
  try {
    const {protocol, host} = new URL(link)
    return [dynamicLinkDomain, appLinkDomain].includes(`${protocol}//${host}`)
  } catch {
    // Other apps may send invalid links.
    return false
  }
}

/** Follows the link that has opened the app's page. */
export async function followFirstLink(): Promise<void> {
  const first = await initialLink()
  if (first && isOwnLink(first) && !leadsHome(first)) followOnceHome(first)
}

/** Follows the link that started the app, and all later ones. */
export async function onAppLink(): Promise<void> {
  try {
    await followFirstLink()
    onLink(link => {
      log.debug('[is URL] => ', link)
      if (isOwnLink(link)) void redirectDynamicLink(link)
      // Other schemes are ignored: a link with the app's own scheme would only open this app again.
      else if (/^https?:/.test(link)) void launchURL(link)
    })
  } catch (error) {
    log.error('[onAppLink][listen] error => ', error)
  }
}

function followOnceHome(link: string) {
  const follow = () => void setTimeout(() => void redirectDynamicLink(link), delay)
  // Home may be open from the stored record although the session has ended: then the link waits for the next home.
  if (hasReachedHome()) follow()
  else PendingAction.hold(follow)
}
