import type {HtmlPageProps} from './webPageProps'

/** Links to a place in the same document need its own address: without one, they would open the app again. */
const withInnerLinks = (html: string) => html.replace(/(<a\b[^>]*?\shref=["'])#/gi, '$1about:srcdoc#')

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
