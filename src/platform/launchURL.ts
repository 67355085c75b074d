import {Linking, Platform} from 'react-native'
import {pause} from '@/values/pause'
import {openInApp} from './pages/inAppBrowser'
import {log} from './log'

type LaunchMode =
  'platformDefault' | 'inAppWebView' | 'inAppBrowserView' | 'externalApplication' | 'externalNonBrowserApplication'

/**
 * Milliseconds. When a dialog closes, the app steps back in the browser's history. Safari has room for one pending
 * navigation: the step and a call would replace each other. After a second it would no longer count the call as the user's.
 */
const closingMs = 300

const isInApp = (mode: LaunchMode) => mode === 'inAppWebView' || mode === 'inAppBrowserView'

/** Opens a web page, a phone call or another app. Does nothing if the link cannot be opened. */
export async function launchURL(link: string, mode: LaunchMode = 'platformDefault'): Promise<void> {
  try {
    if (isInApp(mode)) {
      if (!/^https?:/i.test(link)) throw new Error('Only web pages open inside the app')
      await openInApp(link)
    } else {
      if (Platform.OS === 'web' && /^tel:/i.test(link)) await pause(closingMs)
      // Does not check `canOpenURL` first, because Android returns `false` for apps that it hides from this one.
      await Linking.openURL(link)
    }
  } catch (error) {
    log.debug(`[launchURL] Could not launch ${link}. Error: `, error)
  }
}
