import {bytesToHex, hexToBytes} from '@noble/hashes/utils.js'

export const toUtf8 = (text: string) => new TextEncoder().encode(text)

/** Fails on malformed UTF-8. */
export const fromUtf8 = (bytes: Uint8Array) => new TextDecoder('utf-8', {fatal: true}).decode(bytes)

export const toHex = (bytes: Uint8Array) => bytesToHex(bytes)

export function fromHex(text: string): Uint8Array {
  if (text.length % 2) throw new Error('Invalid input length, must be even.')
  return hexToBytes(text)
}

export function toBase64(bytes: Uint8Array): string {
  let characters = ''
  for (const byte of bytes) characters += String.fromCharCode(byte)
  return btoa(characters)
}

export const fromBase64 = (text: string) => Uint8Array.from(atob(text), character => character.charCodeAt(0))
