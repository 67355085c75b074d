import {Linking} from 'react-native'
import {openInApp} from './pages/inAppBrowser'
import {log} from './log'

type LaunchMode =
  'platformDefault' | 'inAppWebView' | 'inAppBrowserView' | 'externalApplication' | 'externalNonBrowserApplication'

const isInApp = (mode: LaunchMode) => mode === 'inAppWebView' || mode === 'inAppBrowserView'

/** Opens a web page, a phone call or another app. Does nothing if the link cannot be opened. */
export async function launchURL(link: string, mode: LaunchMode = 'platformDefault'): Promise<void> {
  try {
    if (isInApp(mode)) {
      if (!/^https?:/i.test(link)) throw new Error('Only web pages open inside the app')
      await openInApp(link)
    } else {
      // Does not check `canOpenURL` first, because Android returns `false` for apps that it hides from this one.
      await Linking.openURL(link)
    }
  } catch (error) {
    log.debug(`[launchURL] Could not launch ${link}. Error: `, error)
  }
}
