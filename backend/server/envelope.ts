import {createCipheriv, createDecipheriv, createHmac, randomBytes, timingSafeEqual} from 'node:crypto'
import {openJson} from './privateKeys'

type Json = Record<string, unknown>

export class RefusedEnvelope extends Error {}
/** The request was received before. Networks sometimes deliver one twice, so this does not end the session. */
export class RepeatedEnvelope extends RefusedEnvelope {}

interface OpenedEnvelope {
  body: Json
  /** Encrypts and signs the response for the phone that has sent the request. */
  seal(answer: object): {bodyEncriptado: string; bodyFirma: string}
}

/**
 * Decrypts a request of a wallet session. `walletSecret` returns the secret of the session that the body names, or
 * `undefined` to refuse the request. `usedIds` contains the ids of earlier requests.
 */
export function openWalletEnvelope(
  envelope: unknown,
  walletSecret: (body: Json) => string | undefined,
  usedIds: Set<string>,
): OpenedEnvelope {
  return open(envelope, usedIds, (body, requestSecret) => {
    const secret = walletSecret(body)
    return secret && encrypt('aes-256-ecb', requestSecret.slice(32, 64), null, secret)
  })
}

/** Decrypts the request that creates a wallet session, which has no secret yet. */
export function openSessionEnvelope(envelope: unknown, usedIds: Set<string>): OpenedEnvelope {
  return open(envelope, usedIds, (_, requestSecret) => requestSecret.slice(0, 32))
}

/** The length must suit the cipher that derives the signing key. */
export const newWalletSecret = () => randomBytes(16).toString('hex')

type FindSigningKey = (body: Json, requestSecret: string) => string | undefined

function open(envelope: unknown, usedIds: Set<string>, signingKey: FindSigningKey): OpenedEnvelope {
  const {certificadoVersion, headerEncrypted, bodyEncrypted, firma} = (envelope ?? {}) as Json
  if (certificadoVersion !== 'V1') throw new RefusedEnvelope('unknown certificate')

  const {requestId, requestSecret} = readable('header', () => openJson('wallet', headerEncrypted))
  if (!isText(requestId, /^[\w-]{40}$/) || !isText(requestSecret, /^[a-z0-9]{96}$/))
    throw new RefusedEnvelope('incomplete header')

  const body = readable('body', () => {
    const plaintext = decrypt(requestSecret.slice(64, 96), requestSecret.slice(16, 32), String(bodyEncrypted))
    return JSON.parse(plaintext) as Json
  })
  const key = signingKey(body, requestSecret)
  if (!key || !isEqual(hmac(key, `${String(headerEncrypted)}${String(bodyEncrypted)}V1`), firma))
    throw new RefusedEnvelope('wrong signature')

  // Checked after the signature, so that nobody else can use up the id of a request.
  if (usedIds.has(requestId)) throw new RepeatedEnvelope('request seen before')
  usedIds.add(requestId)

  return {body, seal: answer => sealAnswer({...answer, requestId}, requestSecret)}
}

function sealAnswer(answer: object, requestSecret: string) {
  const json = JSON.stringify(answer)
  const filled = json + ' '.repeat(16 - (Buffer.byteLength(json) % 16))
  const bodyEncriptado = encrypt('aes-256-cbc', requestSecret.slice(32, 64), requestSecret.slice(0, 16), filled)
  return {bodyEncriptado, bodyFirma: hmac(requestSecret.slice(64, 96), Buffer.from(bodyEncriptado, 'hex'))}
}

function readable(what: string, read: () => Json): Json {
  try {
    return read()
  } catch {
    throw new RefusedEnvelope(`unreadable ${what}`)
  }
}

const isText = (value: unknown, form: RegExp): value is string => typeof value === 'string' && form.test(value)

const hmac = (key: string, data: string | Buffer) => createHmac('sha256', key).update(data).digest('hex')

function isEqual(expected: string, given: unknown): boolean {
  return (
    typeof given === 'string' &&
    given.length === expected.length &&
    timingSafeEqual(Buffer.from(expected), Buffer.from(given))
  )
}

function encrypt(cipher: 'aes-256-ecb' | 'aes-256-cbc', key: string, iv: string | null, plaintext: string): string {
  const encryption = createCipheriv(cipher, key, iv).setAutoPadding(false)
  return encryption.update(plaintext, 'utf8', 'hex') + encryption.final('hex')
}

function decrypt(key: string, iv: string, ciphertext: string): string {
  const decryption = createDecipheriv('aes-256-cbc', key, iv).setAutoPadding(false)
  return decryption.update(ciphertext, 'hex', 'utf8') + decryption.final('utf8')
}
