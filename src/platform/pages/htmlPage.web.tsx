import type {HtmlPageProps} from './webPageProps'

/** Shows external HTML. Scripts are disabled, and links open outside the app. */
export function HtmlPage({title, html}: HtmlPageProps) {
  return (
    <iframe
      title={title}
      srcDoc={html}
      sandbox="allow-popups allow-popups-to-escape-sandbox"
      style={{flex: 1, width: '100%', border: 0}}
    />
  )
}
