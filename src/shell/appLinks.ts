import {AppConfig} from '@/network/endpoints'
import {initialLink, onLink} from '@/platform/pages/appLinks'
import {launchURL} from '@/platform/launchURL'
import {log} from '@/platform/log'
import {hasReachedHome} from '@/session/home'
import {PendingAction, redirectDynamicLink} from '@/session/links'

/** Home is to be seen before a link that started the app leads on. */
const delay = 1000

function isOwnLink(link: string): boolean {
  const {dynamicLinkDomain, appLinkDomain} = AppConfig.endpoints
  try {
    const {protocol, host} = new URL(link)
    return [dynamicLinkDomain, appLinkDomain].includes(`${protocol}//${host}`)
  } catch {
    // Other apps may send anything.
    return false
  }
}

/** Follows the link with which the app's page was opened. */
export async function followFirstLink(): Promise<void> {
  const first = await initialLink()
  if (first && isOwnLink(first)) followOnceHome(first)
}

/** Follows the link that started the app, and those that come while it runs. */
export async function onAppLink(): Promise<void> {
  try {
    await followFirstLink()
    onLink(link => {
      log.debug('[is URL] => ', link)
      if (isOwnLink(link)) void redirectDynamicLink(link)
      // A link of another kind, such as the app's own scheme, would only come back.
      else if (/^https?:/.test(link)) void launchURL(link)
    })
  } catch (error) {
    log.error('[onAppLink][listen] error => ', error)
  }
}

function followOnceHome(link: string) {
  const follow = () => void setTimeout(() => void redirectDynamicLink(link), delay)
  // A home from last time may turn out to be nobody's.
  if (hasReachedHome()) follow()
  else PendingAction.hold(follow)
}
