import {Linking} from 'react-native'
import {log} from './log'

/** Opens a page, a call or another app outside this one; where that is impossible, nothing happens. */
export async function launchURL(link: string): Promise<void> {
  try {
    // Not asked before whether it can be opened: Android answers no for apps that it hides from this one.
    await Linking.openURL(link)
  } catch (error) {
    log.debug(`[launchURL] Could not launch ${link}. Error: `, error)
  }
}
