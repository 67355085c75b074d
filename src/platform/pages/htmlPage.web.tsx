import type {HtmlPageProps} from './webPageProps'

/**
 * Lets links to a place in the same text scroll to it. The address of such a document is that of the app, which they would
 * open again.
 */
const withInnerLinks = (html: string) => html.replace(/<a\b([^>]*?\shref=["'])#/gi, '<a target="_self"$1about:srcdoc#')

/** Shows external HTML. Scripts are disabled, and links open outside the app. */
export function HtmlPage({title, html}: HtmlPageProps) {
  return (
    <iframe
      title={title}
      srcDoc={withInnerLinks(html)}
      sandbox="allow-popups allow-popups-to-escape-sandbox"
      style={{flex: 1, width: '100%', border: 0}}
    />
  )
}
