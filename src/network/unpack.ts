import {Unzlib} from 'fflate'
import {withoutPauses, type Rest} from '@/values/pieces'
import {fromBase64, fromUtf8} from './crypto/bytes'

const pieceSize = 32 * 1024

/** Decodes Base64 and decompresses a zlib stream of text. Throws when the data is damaged. */
export async function unpack(packed: string, rest: Rest = withoutPauses): Promise<string> {
  const bytes = fromBase64(packed.replaceAll('\n', ''))
  let text = ''
  let left = new Uint8Array()
  const inflation = new Unzlib((piece, isLast) => {
    const known = left.length ? joined(left, piece) : piece
    const end = isLast ? known.length : lastStart(known)
    text += fromUtf8(known.subarray(0, end))
    left = known.slice(end)
  })
  for (let at = 0; at < bytes.length; at += pieceSize) {
    inflation.push(bytes.subarray(at, at + pieceSize), at + pieceSize >= bytes.length)
    await rest()
  }
  return text
}

/** Returns where the last character begins, whose other bytes may still be missing. */
function lastStart(bytes: Uint8Array) {
  let at = bytes.length - 1
  while (at > 0 && (bytes[at]! & 0b1100_0000) === 0b1000_0000) at--
  return Math.max(at, 0)
}

function joined(one: Uint8Array, other: Uint8Array) {
  const both = new Uint8Array(one.length + other.length)
  both.set(one)
  both.set(other, one.length)
  return both
}
