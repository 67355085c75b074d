/*
 * Copies a text; a failed copy is logged, and the promise still resolves.
 */
import {setStringAsync} from 'expo-clipboard'
import {log} from '../log'

export async function copyText(text: string): Promise<void> {
  await setStringAsync(text).catch(error => log.debug('[copyText] error: ', error))
}
