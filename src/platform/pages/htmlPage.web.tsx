import type {HtmlPageProps} from './webPageProps'

/** A text with its own formatting, from outside: it runs nothing, and its links open outside the app. */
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
