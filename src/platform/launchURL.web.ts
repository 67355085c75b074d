import {Linking} from 'react-native'
import {log} from './log'

/** Opens a page, a call or another app; where that is impossible, nothing happens. A browser knows one way only. */
export async function launchURL(link: string, _mode?: string): Promise<void> {
  try {
    await Linking.openURL(link)
  } catch (error) {
    log.debug(`[launchURL] Could not launch ${link}. Error: `, error)
  }
}
