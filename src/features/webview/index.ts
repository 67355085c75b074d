import {openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {log} from '@/platform/log'
import {isSafePage} from '@/platform/pages/safePage'
import type {OpenedPage} from './routes'

/** Opens an external web page inside the app. */
export function openCustomWebView(url: string, how: Omit<OpenedPage, 'url'> = {}): void {
  if (isSafePage(url)) openRoute('/pagina', {url, ...how})
  else log.debug('[CustomWebviewController] Error launching url: ', url)
}

/** Opens the web page to which a push notification or a campaign links. */
export function openWebViewFromLink({url = '', titulo = ''}: {url?: string; titulo?: string}): void {
  if (!isSafePage(url)) return log.debug('[openWebViewFromLink] no page to show')
  AmplitudService.logEvent('vistaWebviewHome', {titulo_push: titulo, url_push: url})
  openCustomWebView(url, {errorEvent: 'errorWebviewHome', showsHost: true})
}
