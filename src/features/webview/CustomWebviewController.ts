/*
 * Turns the events of a web view into observable state for the page around it: whether it is
 * loading, and which message replaces it after a failure. HTTP errors and resource errors are
 * counted apart, and the counts limit what goes to analytics. A retry clears the counts and the
 * failure and raises `attempt`.
 */
import {makeAutoObservable} from 'mobx'
import {closeRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {log} from '@/platform/log'
import {isUnreachable, type LoadingError} from '@/platform/pages/webPageProps'

const name = '[CustomWebviewController]'

type Failure = {message: string; button: string; onPress: () => unknown}

/**
 * An HTTP error with another status, such as 500, is reported but does not replace the page.
 */
const httpFailures: Record<number, string | undefined> = {
  404: 'La URL solicitada no existe.',
  408: 'Vuelve a intentarlo más tarde',
  499: 'Vuelve a intentarlo más tarde',
}

/** The state of an open web page. Only the first failure of each kind is reported. */
export class CustomWebviewController {
  loading = true
  /** Replaces a page that can't be shown. */
  failure: Failure | undefined = undefined
  /** Changes when the page is to be loaded again. */
  attempt = 0
  private httpErrors = 0
  private resourceErrors = 0

  constructor(
    private errorEvent = '',
    private address = '',
  ) {
    // `autoBind` lets methods be passed on as plain callbacks, as happens with `this.reload`
    // below.
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get host() {
    // `new URL` would throw for an address that can't be parsed, so that is checked first.
    return URL.canParse(this.address) ? new URL(this.address).host : 'Cargando…'
  }

  setAddress(address: string) {
    this.address = address
  }

  onWebViewPageStarted(url: string) {
    log.debug(`${name} onPageStarted: ${url}`)
    this.loading = true
  }

  onWebViewProgress(percent: number) {
    log.debug(`${name} onProgress: ${percent}`)
    if (percent === 100) this.loading = false
  }

  onWebViewPageFinished(url: string) {
    log.debug(`${name} onPageFinished: ${url}`)
    this.loading = false
  }

  onWebViewHttpError({url, status}: {url: string; status: number}) {
    log.debug(`${name} onHttpError: ${status}`)
    this.loading = false
    // After the first HTTP error, later ones neither get reported nor change `failure` until
    // `reload` resets the count.
    if (++this.httpErrors > 1) return
    this.logWebViewError(url, `[onHttpError] Code: ${status}`)
    const message = httpFailures[status]
    if (message) this.failure = {message, button: 'Volver', onPress: closeRoute}
  }

  onWebViewResourceError(error: LoadingError) {
    const {url, code, type, description} = error
    log.debug(`${name} onWebResourceError: ${code} | ${type} | ${description}`)
    this.loading = false
    const text = `[onWebResourceError] Code: ${code} | Type: ${type} | Description: ${description}`
    // Here the count limits only the report. An unreachable page sets `failure` each time.
    if (++this.resourceErrors === 1) this.logWebViewError(url, text)
    if (!isUnreachable(error)) return
    this.failure = {message: 'Revisa tu conexión y vuelve a intentarlo', button: 'Reintentar', onPress: this.reload}
  }

  private reload() {
    // Without this reset, errors of the new attempt would not be reported.
    this.httpErrors = this.resourceErrors = 0
    this.failure = undefined
    this.loading = true
    this.attempt++
  }

  private logWebViewError(url: string, description: string) {
    if (this.errorEvent) AmplitudService.logEvent(this.errorEvent, {url_webview: url, descripcion_error: description})
  }
}
