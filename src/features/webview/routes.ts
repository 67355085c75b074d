import {screensOf, type RouteTable} from '@/design/routes'

export type OpenedPage = {
  url: string
  title?: string
  /** Shows the page's current host as the title, so that no page can pass itself off as part of the app. */
  showsHost?: boolean
  /** The analytics event of a failure. */
  errorEvent?: string
}

declare module '@/design/navigation' {
  interface Routes {
    '/pagina': OpenedPage
  }
}

const webview = screensOf(() => import('./WebPageScreen'))

export const webviewRoutes = {'/pagina': webview('WebPageScreen')} satisfies RouteTable
