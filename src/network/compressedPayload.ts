import {unzlibSync} from 'fflate'
import {log} from '@/platform/log'
import {fromBase64, fromUtf8} from './crypto'

/** The text inside what the map's back end sends packed: Base64 of a zlib stream; empty when it is damaged. */
export function decodeCompressedPayload(text: string): string {
  try {
    return fromUtf8(unzlibSync(fromBase64(text.replaceAll('\n', ''))))
  } catch (error) {
    log.error('Error al procesar datos encriptados: ', error)
    return ''
  }
}
