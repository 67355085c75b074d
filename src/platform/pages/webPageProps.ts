/** An error that occurred before there was an HTTP response. */
export type LoadingError = {
  url: string
  /** Error code of the operating system. */
  code: number
  /** 'ended' when the system has closed the page to free memory, for example while the user was in their bank's app. */
  type: 'hostLookup' | 'ended' | 'unknown'
  description: string
  isMainFrame: boolean
}

export type WebPageProps = {
  url: string
  onStart: (url: string) => void
  onProgress: (percent: number) => void
  onFinish: (url: string) => void
  onHttpError: (error: {url: string; status: number}) => void
  onError: (error: LoadingError) => void
  /** Called with the current URL, or with an empty text while the next page loads. Never called in a browser. */
  onAddress?: (url: string) => void
}

export type HtmlPageProps = {
  title: string
  /** A complete HTML document. */
  html: string
}

/** Error code of iOS for a phone that is offline. */
export const notConnected = -1009

/** Whether the page itself could not be loaded or was closed, so that there is nothing to show. */
export const isUnreachable = ({code, type, isMainFrame}: LoadingError) =>
  code === notConnected || (isMainFrame && type !== 'unknown')
