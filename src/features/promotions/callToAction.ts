import {AppConfig} from '@/network/endpoints'
import {launchURL} from '@/platform/launchURL'
import {redirectDynamicLink} from '@/session/links'
import type {Promotion} from '@/session/userData'

type CallToAction = NonNullable<Promotion['BotonCallToAction']>

export function followCallToAction({accion, url}: CallToAction): Promise<void> | undefined {
  if (accion === 'deeplink') return redirectDynamicLink(url)
  if (accion === 'navegador') return launchURL(url)
  // The app's link for web pages checks the URL before it opens it.
  if (accion === 'webview') {
    return redirectDynamicLink(`${AppConfig.endpoints.appLinkDomain}/webview?url=${encodeURIComponent(url)}`)
  }
  return undefined
}
