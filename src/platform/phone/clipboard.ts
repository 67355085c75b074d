import {setStringAsync} from 'expo-clipboard'
import {log} from '../log'

/** Puts a text where any other app can paste it. */
export async function copyText(text: string): Promise<void> {
  await setStringAsync(text).catch(error => log.debug('[copyText] error: ', error))
}
