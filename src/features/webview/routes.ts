import {screensOf, type RouteTable} from '../../design/routes'

export type OpenedPage = {
  url: string
  title?: string
  /** The analytics event that tells of a failure. */
  errorEvent?: string
}

declare module '../../design/navigation' {
  interface Routes {
    '/pagina': OpenedPage
  }
}

const webview = screensOf(() => import('./WebPageScreen'))

export const webviewRoutes = {'/pagina': webview('WebPageScreen')} satisfies RouteTable
