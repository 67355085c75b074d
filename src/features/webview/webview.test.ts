import {afterEach, expect, test, vi} from 'vitest'
import {showMessage} from '../../design/dialogs'
import {openRoute} from '../../design/navigation'
import {AmplitudService} from '../../platform/analytics'
import {CustomWebviewController} from './CustomWebviewController'
import {openWebViewFromLink} from './index'

vi.mock('../../design/dialogs', () => ({showMessage: vi.fn(async () => undefined)}))
vi.mock('../../design/navigation', () => ({openRoute: vi.fn()}))
const logEvent = vi.spyOn(AmplitudService, 'logEvent').mockResolvedValue()

afterEach(() => void vi.clearAllMocks())

const shown = () => vi.mocked(showMessage).mock.calls.map(([{message, primaryLabel}]) => [message, primaryLabel])

test.each([
  [404, [['La URL solicitada no existe.', 'Volver']]],
  [408, [['Vuelve a intentarlo más tarde', 'Volver']]],
  [499, [['Vuelve a intentarlo más tarde', 'Volver']]],
  [500, []],
])('HTTP %s is reported once, and shown where the person can do something', (status, messages) => {
  const page = new CustomWebviewController('errorWebviewHome')
  page.onWebViewHttpError({url: 'https://a.example/', status})
  page.onWebViewHttpError({url: 'https://a.example/', status})
  expect(shown()).toEqual(messages)
  expect(logEvent).toHaveBeenCalledExactlyOnceWith('errorWebviewHome', {
    url_webview: 'https://a.example/',
    descripcion_error: `[onHttpError] Code: ${status}`,
  })
  expect(page.loading).toBe(false)
})

test.each([
  ['a host that is not found', {}, 1],
  ['the same in a part of the page', {isMainFrame: false}, 0],
  ['no connection', {code: -1009, type: 'unknown', isMainFrame: false}, 1],
  ['something else', {code: -1, type: 'unknown'}, 0],
] as const)('%s', async (_, changes, messages) => {
  const page = new CustomWebviewController()
  const error = {url: '', code: -2, type: 'hostLookup', description: '', isMainFrame: true, ...changes} as const
  await page.onWebViewResourceError(error)
  await page.onWebViewResourceError(error)
  expect(showMessage).toHaveBeenCalledTimes(messages)
})

test('"Reintentar" loads the page anew, and tells again when that fails', async () => {
  vi.mocked(showMessage).mockResolvedValueOnce('primary')
  const page = new CustomWebviewController()
  const error = {url: '', code: -1009, type: 'unknown', description: '', isMainFrame: true} as const
  await page.onWebViewResourceError(error)
  expect(page).toMatchObject({attempt: 1, loading: true})
  await page.onWebViewResourceError(error)
  expect(showMessage).toHaveBeenCalledTimes(2)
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
})
