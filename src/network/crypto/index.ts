import {cbc, ecb} from '@noble/ciphers/aes.js'
import {hmac} from '@noble/hashes/hmac.js'
import {sha256} from '@noble/hashes/sha2.js'
import {concatBytes} from '@noble/hashes/utils.js'
import {randomBytes} from '@/platform/phone/randomBytes'
import {setting, textAsset} from '@/platform/settings'
import {fromHex, fromUtf8, toHex, toUtf8} from './bytes'
import {OaepSha256Encoding, parseRsaPublicKey, type RsaPublicKey} from './rsa'

export {fromBase64, fromHex, fromUtf8, toBase64, toHex, toUtf8} from './bytes'

/** The public key that encrypts one kind of request. */
export class RequestCipherContext {
  certificateVersion = 'V1'
  certificatePem = ''
  publicKey: RsaPublicKey | undefined

  /** Reads the key from a PEM file of the app. Throws when there is none. */
  loadCertificate(path: string) {
    const pem = textAsset(path) ?? ''
    if (this.publicKey && pem === this.certificatePem) return
    this.publicKey = undefined
    this.certificatePem = pem
    this.publicKey = parseRsaPublicKey(pem)
  }
}

/** Returns the HMAC-SHA-256 of a text. */
export const computeHmacHex = (key: string, message: string) => signEnvelope(key, toUtf8(message))

/** Returns the HMAC-SHA-256 of bytes. */
export const signEnvelope = (key: string, message: Uint8Array) => toHex(hmac(sha256, toUtf8(key), message))

const storageBlockBytes = 256
const storageRounds = 1000

/** Derives the key that encrypts the secrets on this phone. */
export function deriveStorageKey(password: string, salt = fromHex(setting('STORAGE_SALT'))): Uint8Array {
  // PBKDF2, but with an HMAC that pads the password to 256 bytes instead of 64. Stored secrets depend on that.
  const secret = toUtf8(password)
  const block = new Uint8Array(storageBlockBytes)
  block.set(secret.length > storageBlockBytes ? sha256(secret) : secret)
  const inner = sha256.create().update(block.map(byte => byte ^ 0x36))
  const outer = sha256.create().update(block.map(byte => byte ^ 0x5c))
  // Each start of the app waits for these thousand rounds, so they reuse their objects.
  const hash = sha256.create()
  const round = new Uint8Array(hash.outputLen)
  const next = (data: Uint8Array) => {
    inner._cloneInto(hash).update(data).digestInto(round)
    outer._cloneInto(hash).update(round).digestInto(round)
  }

  next(concatBytes(salt, Uint8Array.of(0, 0, 0, 1)))
  const key = Uint8Array.from(round)
  for (let count = 1; count < storageRounds; count++) {
    next(round)
    for (let at = 0; at < key.length; at++) key[at]! ^= round[at]!
  }
  return key
}

/** Encrypts a small JSON object for the back end. Returns `''` when the context has no key. */
export function encryptHeaderRsa(context: RequestCipherContext, header: Record<string, unknown>): string {
  if (!context.publicKey) return ''
  return toHex(new OaepSha256Encoding(context.publicKey).encrypt(toUtf8(JSON.stringify(header))))
}

// The ciphers take whole blocks of 16 bytes: the caller pads the last one.
const wholeBlocks = {disablePadding: true}

function keyBytes(text: string): Uint8Array {
  const key = toUtf8(text)
  if (key.length !== 32) throw new Error('the key must have 32 characters')
  return key
}

export const aesCbcEncryptHex = (plaintext: Uint8Array, key: string, iv: string) =>
  toHex(cbc(keyBytes(key), toUtf8(iv), wholeBlocks).encrypt(plaintext))

export const aesCbcDecryptText = (ciphertext: string, key: string, iv: string) =>
  fromUtf8(cbc(keyBytes(key), toUtf8(iv), wholeBlocks).decrypt(fromHex(ciphertext)))

export const aesEcbEncryptHex = (plaintext: Uint8Array, key: string) =>
  toHex(ecb(keyBytes(key), wholeBlocks).encrypt(plaintext))

const secretAlphabet = 'abcdefghijklmnopqrstuvwxyz0123456789'

/** Returns random lower-case letters and digits, all equally likely. */
export function generateRequestSecret(length: number): string {
  // 252 is the largest multiple of 36 in a byte. Higher bytes would favour the first letters.
  const limit = 252
  let secret = ''
  while (secret.length < length) {
    for (const byte of randomBytes(length - secret.length)) {
      if (byte < limit) secret += secretAlphabet[byte % secretAlphabet.length]
    }
  }
  return secret
}

/** Returns the digest that identifies this app to the security API. */
export const registrationKeyDigest = () => toHex(sha256(toUtf8(setting('REGISTRATION_APP_KEY'))))
