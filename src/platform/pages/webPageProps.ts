/** What went wrong before there was an answer. */
export type LoadingError = {
  url: string
  /** The system's own number. */
  code: number
  /** "ended" when the system needed the page's memory, while the person was in their bank's app say. */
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
  /** Where the person is now, empty while the next page loads. A browser's frame keeps that to itself. */
  onAddress?: (url: string) => void
}

export type HtmlPageProps = {
  title: string
  /** A whole document. */
  html: string
}

/** What the system reports without a connection. */
export const notConnected = -1009

/** The page itself could not be reached, or is gone: nothing stands in its place. */
export const isUnreachable = ({code, type, isMainFrame}: LoadingError) =>
  code === notConnected || (isMainFrame && type !== 'unknown')
