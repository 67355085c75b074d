import {bytesToHex, hexToBytes} from '@noble/hashes/utils.js'

export const toUtf8 = (text: string) => new TextEncoder().encode(text)

/** Fails on malformed UTF-8. */
export const fromUtf8 = (bytes: Uint8Array) => new TextDecoder('utf-8', {fatal: true}).decode(bytes)

export const toHex = (bytes: Uint8Array) => bytesToHex(bytes)

export function fromHex(text: string): Uint8Array {
  if (text.length % 2) throw new Error('Invalid input length, must be even.')
  return hexToBytes(text)
}

const digits = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/'

export function toBase64(bytes: Uint8Array): string {
  let text = ''
  for (let at = 0; at < bytes.length; at += 3) {
    const group = (bytes[at]! << 16) | ((bytes[at + 1] ?? 0) << 8) | (bytes[at + 2] ?? 0)
    for (let digit = 0; digit < 4; digit++) {
      text += at + digit > bytes.length ? '=' : digits[(group >> (18 - 6 * digit)) & 63]
    }
  }
  return text
}

export function fromBase64(text: string): Uint8Array {
  const characters = text.replace(/=+$/, '')
  const bytes = new Uint8Array(Math.floor((characters.length * 3) / 4))
  let rest = 0
  for (let at = 0; at < characters.length; at++) {
    const digit = digits.indexOf(characters[at]!)
    if (digit < 0) throw new Error('no base64')
    rest = ((rest & 63) << 6) | digit
    // Four digits make three bytes; the first of them completes none.
    const missing = 6 - 2 * (at % 4)
    if (missing < 6) bytes[Math.floor((at * 3) / 4)] = rest >> missing
  }
  return bytes
}
