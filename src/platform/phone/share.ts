import {Share} from 'react-native'
import {log} from '../log'

/** Opens the share sheet, and returns `false` where there is none. */
export async function openShareSheet(text: string, subject: string): Promise<boolean> {
  try {
    await Share.share({message: text, title: subject}, {subject, dialogTitle: subject})
    return true
  } catch (error) {
    log.debug('[openShareSheet] error: ', error)
    return false
  }
}
