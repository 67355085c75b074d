import {unzlibSync} from 'fflate'
import {log} from '@/platform/log'
import {fromBase64, fromUtf8} from './crypto'

/** Decodes Base64 and decompresses a zlib stream of text. Returns `''` when the data is damaged. */
export function decodeCompressedPayload(text: string): string {
  try {
    return fromUtf8(unzlibSync(fromBase64(text.replaceAll('\n', ''))))
  } catch (error) {
    log.error('Error al procesar datos encriptados: ', error)
    return ''
  }
}
