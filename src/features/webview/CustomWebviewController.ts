import {makeAutoObservable} from 'mobx'
import {showMessage} from '../../design/dialogs'
import {closeRoute} from '../../design/navigation'
import {AmplitudService} from '../../platform/analytics'
import {log} from '../../platform/log'
import {notConnected, type LoadingError} from '../../platform/pages/webPageProps'

const name = '[CustomWebviewController]'

/** Follows one opened page: only the first failure of each kind is told. */
export class CustomWebviewController {
  loading = true
  /** Goes up when the page is to be loaded anew. */
  attempt = 0
  private httpErrors = 0
  private resourceErrors = 0

  constructor(private errorEvent = '') {
    makeAutoObservable(this, {}, {autoBind: true})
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
    if (++this.httpErrors > 1) return
    this.logWebViewError(url, `[onHttpError] Code: ${status}`)
    if (status === 408 || status === 499) void showMessage(failure('Vuelve a intentarlo más tarde', 'Volver'))
    if (status === 404) void showMessage(failure('La URL solicitada no existe.', 'Volver'))
  }

  async onWebViewResourceError({url, code, type, description, isMainFrame}: LoadingError) {
    log.debug(`${name} onWebResourceError: ${code} | ${type} | ${description}`)
    this.loading = false
    if (++this.resourceErrors > 1) return
    this.logWebViewError(url, `[onWebResourceError] Code: ${code} | Type: ${type} | Description: ${description}`)
    if (code !== notConnected && !(isMainFrame && type === 'hostLookup')) return
    const choice = await showMessage({
      ...failure('Revisa tu conexión y vuelve a intentarlo', 'Reintentar'),
      secondaryLabel: 'Volver',
    })
    if (choice === 'primary') this.reload()
    if (choice === 'secondary') closeRoute()
  }

  private reload() {
    this.httpErrors = this.resourceErrors = 0
    this.loading = true
    this.attempt++
  }

  private logWebViewError(url: string, description: string) {
    if (this.errorEvent)
      void AmplitudService.logEvent(this.errorEvent, {url_webview: url, descripcion_error: description})
  }
}

const failure = (message: string, primaryLabel: string) => ({
  title: 'No fue posible mostrar la información',
  message,
  primaryLabel,
})
