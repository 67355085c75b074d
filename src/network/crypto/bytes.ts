/*
 * Converts between bytes and text in UTF-8, hex and Base64; decoding throws on malformed input.
 * Both Base64 directions share one digit table, from which the reverse table is filled when the
 * module loads.
 */
import {bytesToHex, hexToBytes} from '@noble/hashes/utils.js'

export const toUtf8 = (text: string) => new TextEncoder().encode(text)

/** Throws for malformed UTF-8. */
export const fromUtf8 = (bytes: Uint8Array) => new TextDecoder('utf-8', {fatal: true}).decode(bytes)

export const toHex = (bytes: Uint8Array) => bytesToHex(bytes)

export function fromHex(text: string): Uint8Array {
  if (text.length % 2) throw new Error('Invalid input length, must be even.')
  return hexToBytes(text)
}

const digits = toUtf8('ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/')
const values = new Int8Array(128).fill(-1)
digits.forEach((digit, value) => (values[digit] = value))
const filling = 61

export function toBase64(bytes: Uint8Array): string {
  const text = new Uint8Array(Math.ceil(bytes.length / 3) * 4)
  for (let at = 0, to = 0; at < bytes.length; at += 3) {
    const group = (bytes[at]! << 16) | ((bytes[at + 1] ?? 0) << 8) | (bytes[at + 2] ?? 0)
    for (let digit = 0; digit < 4; digit++) {
      // A single last byte gives two digits and two fillings: with a length of 1, places 2 and 3
      // lie beyond it.
      text[to++] = at + digit > bytes.length ? filling : digits[(group >> (18 - 6 * digit)) & 63]!
    }
  }
  return new TextDecoder().decode(text)
}

export function fromBase64(text: string): Uint8Array {
  let {length} = text
  while (length > 0 && text.charCodeAt(length - 1) === filling) length--
  const bytes = new Uint8Array(Math.floor((length * 3) / 4))
  let rest = 0
  for (let at = 0, to = 0; at < length; at++) {
    // Characters above 127 lie outside the table and count as invalid, too.
    const digit = values[text.charCodeAt(at)] ?? -1
    if (digit < 0) throw new Error('no base64')
    // Keeps the six newest bits and appends six more. Storing into the byte array drops everything
    // above the lowest eight.
    rest = ((rest & 63) << 6) | digit
    // Four digits make three bytes: each digit except the first one completes a byte.
    const missing = 6 - 2 * (at % 4)
    if (missing < 6) bytes[to++] = rest >> missing
  }
  return bytes
}
