import {StyleSheet} from 'react-native'
import {WebView} from 'react-native-webview'
import {launchURL} from '../launchURL'
import {isSafePage} from './safePage'
import type {WebPageProps} from './webPageProps'

/** Error codes of Android and iOS for an unknown host, a timeout and a lost connection. */
const connectionCodes = [-2, -6, -8, -1001, -1003, -1004, -1005]
/** Error codes for an invalid certificate, as in a Wi-Fi network that first asks the user to log in. */
const certificateCodes = [0, 1, 2, 3, 4, 5, -11, -1200, -1201, -1202, -1203, -1204]
const unreachableCodes = [...connectionCodes, ...certificateCodes]

/** Shows an external page in incognito mode, without data of earlier pages. */
export function WebPage({url, onStart, onProgress, onFinish, onHttpError, onError, onAddress}: WebPageProps) {
  const tellEnded = () => onError({url, code: 0, type: 'ended', description: 'Process ended', isMainFrame: true})
  return (
    <WebView
      source={{uri: url}}
      incognito
      // Appended to the system's user agent.
      applicationNameForUserAgent="NoIframe"
      originWhitelist={['*']}
      setSupportMultipleWindows={false}
      // Android calls this for top-level pages only, and mostly without `isTopFrame`.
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
          type: unreachableCodes.includes(code) ? 'hostLookup' : 'unknown',
          description,
          // The system only reports errors of the page itself, not of its parts.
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

/**
 * Whether the web view may open a URL. Phone and mail links open outside the app; files, scripts and other schemes are
 * blocked.
 */
function staysInside(address: string): boolean {
  if (/^(tel|mailto):/i.test(address)) void launchURL(address)
  return isSafePage(address)
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: '#FFFFFF'}})
