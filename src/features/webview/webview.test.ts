import {afterEach, expect, test, vi} from 'vitest'
import {closeRoute, openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {CustomWebviewController} from './CustomWebviewController'
import {openWebViewFromLink} from './index'

const logEvent = vi.spyOn(AmplitudService, 'logEvent').mockReturnValue()

afterEach(() => void vi.clearAllMocks())

test.each([
  [404, 'La URL solicitada no existe.'],
  [408, 'Vuelve a intentarlo más tarde'],
  [499, 'Vuelve a intentarlo más tarde'],
  [500, undefined],
])('HTTP %s is reported once, and replaces the page when it can not be shown', (status, message) => {
  const page = new CustomWebviewController('errorWebviewHome')
  page.onWebViewHttpError({url: 'https://a.example/', status})
  page.onWebViewHttpError({url: 'https://a.example/', status})
  expect(page.failure?.message).toBe(message)
  page.failure?.onPress()
  expect(closeRoute).toHaveBeenCalledTimes(message ? 1 : 0)
  expect(logEvent).toHaveBeenCalledExactlyOnceWith('errorWebviewHome', {
    url_webview: 'https://a.example/',
    descripcion_error: `[onHttpError] Code: ${status}`,
  })
  expect(page.loading).toBe(false)
})

test.each([
  ['a host that is not found', {}, true],
  ['a missing host in a part of the page', {isMainFrame: false}, false],
  ['no connection', {code: -1009, type: 'unknown', isMainFrame: false}, true],
  ['a page whose memory the system has taken', {code: 0, type: 'ended'}, true],
  ['something else', {code: -1, type: 'unknown'}, false],
] as const)('%s', (_, changes, isTold) => {
  const page = new CustomWebviewController()
  const error = {url: '', code: -2, type: 'hostLookup', description: '', isMainFrame: true, ...changes} as const
  page.onWebViewResourceError(error)
  expect(!!page.failure).toBe(isTold)
})

test('"Reintentar" loads the page again, and shows another failure, too', () => {
  const page = new CustomWebviewController()
  const error = {url: '', code: -1009, type: 'unknown', description: '', isMainFrame: true} as const
  page.onWebViewResourceError(error)
  page.failure?.onPress()
  expect(page).toMatchObject({attempt: 1, loading: true, failure: undefined})
  page.onWebViewResourceError(error)
  expect(page.failure?.button).toBe('Reintentar')
})

test.each([
  ['https://orvel.example/a', true],
  ['http://localhost/resources/terminos/app.html', true],
  ['http://orvel.example/a', false],
  ['javascript:alert(1)', false],
  ['file:///etc/passwd', false],
  ['data:text/html,<script>', false],
  ['', false],
])('a link to "%s" opens a page: %s', (url, opens) => {
  openWebViewFromLink({url, titulo: 'Promoción'})
  expect(openRoute).toHaveBeenCalledTimes(opens ? 1 : 0)
  expect(logEvent).toHaveBeenCalledTimes(opens ? 1 : 0)
  if (opens) expect(openRoute).toHaveBeenCalledWith('/pagina', expect.objectContaining({url, showsHost: true}))
})

test('the title of a linked page is its current host, also after a redirect', () => {
  const page = new CustomWebviewController('', 'https://corto.example/a')
  expect(page.host).toBe('corto.example')
  page.setAddress('')
  expect(page.host).not.toContain('corto')
  page.setAddress('https://otra.example/entrar')
  expect(page.host).toBe('otra.example')
})
