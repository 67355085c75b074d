/*
 * Renders an HTML string in a web view and passes its navigation requests through one check, which
 * keeps `about:` URLs inside and hands web, phone and mail links to `launchURL`.
 */
import {StyleSheet} from 'react-native'
import {WebView} from 'react-native-webview'
import {launchURL} from '../launchURL'
import type {HtmlPageProps} from './webPageProps'

/** Shows external HTML. Scripts are disabled, and links open outside the app. */
export function HtmlPage({html}: HtmlPageProps) {
  return (
    <WebView
      source={{html}}
      javaScriptEnabled={false}
      originWhitelist={['*']}
      setSupportMultipleWindows={false}
      setBuiltInZoomControls={false}
      onShouldStartLoadWithRequest={({url}) => staysInside(url)}
      style={styles.page}
    />
  )
}

function staysInside(address: string): boolean {
  // Inline HTML itself has an `about:` address, so it must be let through.
  if (address.startsWith('about:')) return true
  // Other schemes match neither test and are dropped.
  if (/^(https?|tel|mailto):/i.test(address)) void launchURL(address)
  return false
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: 'transparent'}})
