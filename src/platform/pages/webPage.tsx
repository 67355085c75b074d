import {StyleSheet} from 'react-native'
import {WebView} from 'react-native-webview'
import {launchURL} from '../launchURL'
import {isSafePage} from './safePage'
import type {WebPageProps} from './webPageProps'

/** The host was not found, or did not answer, or the line broke: the numbers of Android, and those of iOS. */
const hostLookupCodes = [-2, -6, -8, -1001, -1003, -1004, -1005]

/** An outside page. It finds nothing that earlier pages have stored. */
export function WebPage({url, onStart, onProgress, onFinish, onHttpError, onError, onAddress}: WebPageProps) {
  const tellEnded = () => onError({url, code: 0, type: 'ended', description: 'Process ended', isMainFrame: true})
  return (
    <WebView
      source={{uri: url}}
      incognito
      // Stands behind the system's own user agent.
      applicationNameForUserAgent="NoIframe"
      originWhitelist={['*']}
      setSupportMultipleWindows={false}
      // Android asks about whole pages only, and mostly without saying so.
      onShouldStartLoadWithRequest={request => request.isTopFrame === false || staysInside(request.url)}
      onLoadStart={({nativeEvent}) => {
        onStart(nativeEvent.url)
        onAddress?.('')
      }}
      onLoadProgress={({nativeEvent}) => onProgress(Math.round(nativeEvent.progress * 100))}
      onLoadEnd={({nativeEvent}) => {
        onFinish(nativeEvent.url)
        onAddress?.(nativeEvent.url)
      }}
      onHttpError={({nativeEvent}) => onHttpError({url: nativeEvent.url, status: nativeEvent.statusCode})}
      onError={({nativeEvent: {url: failed, code, description}}) =>
        onError({
          url: failed,
          code,
          type: hostLookupCodes.includes(code) ? 'hostLookup' : 'unknown',
          description,
          // The system tells nothing of the parts of a page.
          isMainFrame: true,
        })
      }
      onContentProcessDidTerminate={tellEnded}
      onRenderProcessGone={tellEnded}
      renderError={() => <></>}
      style={styles.page}
    />
  )
}

/** Calls and mails leave the app; files, scripts and other apps are nothing that a page may open. */
function staysInside(address: string): boolean {
  if (/^(tel|mailto):/i.test(address)) void launchURL(address)
  return isSafePage(address)
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: '#FFFFFF'}})
