import {screensOf, type RouteTable} from '@/design/routes'

export type OpenedPage = {
  url: string
  title?: string
  /** Its host stands above it, also when it leads on to another one: nobody takes it for a page of the app. */
  showsHost?: boolean
  /** The analytics event that tells of a failure. */
  errorEvent?: string
}

declare module '@/design/navigation' {
  interface Routes {
    '/pagina': OpenedPage
  }
}

const webview = screensOf(() => import('./WebPageScreen'))

export const webviewRoutes = {'/pagina': webview('WebPageScreen')} satisfies RouteTable
