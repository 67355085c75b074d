import {log} from '@/platform/log'
import {
  aesCbcDecryptText,
  aesCbcEncryptHex,
  aesEcbEncryptHex,
  encryptHeaderRsa,
  fromHex,
  generateRequestSecret,
  signEnvelope,
  toUtf8,
  type RequestCipherContext,
} from '../crypto'
import {parseObject, type Json} from '../http'
import {generateTransactionId} from '../transactionId'

/** Identifies a request and decrypts its response. The sender keeps it until the response arrives. */
export type EnvelopeHeader = {requestId: string; requestSecret: string; requestFecha: number}

export type Envelope = {certificadoVersion: string; headerEncrypted: string; bodyEncrypted: string; firma: string}

export const newEnvelopeHeader = (requestId = generateTransactionId()): EnvelopeHeader => ({
  requestId,
  requestSecret: generateRequestSecret(96),
  requestFecha: Math.round(Date.now() / 1000),
})

/** What each part of a request secret is used for. */
const slices = {
  answerIv: [0, 16],
  bodyIv: [16, 32],
  sessionSigningKey: [0, 32],
  answerKey: [32, 64],
  walletSecretKey: [32, 64],
  bodyKey: [64, 96],
  answerSigningKey: [64, 96],
} as const

const slice = (requestSecret: string, use: keyof typeof slices) => requestSecret.slice(...slices[use])

/** Encrypts a request of a wallet session and signs it with the session's secret. */
export function buildEncryptedEnvelope(
  context: RequestCipherContext,
  body: Json,
  header: EnvelopeHeader,
  walletSessionSecret: string,
  signingKey = encryptEcb,
): Envelope {
  return seal(context, body, header, signingKey(walletSessionSecret, header.requestSecret))
}

/** Encrypts the request that creates a wallet session. */
export function buildSessionEnvelope(context: RequestCipherContext, body: Json, header: EnvelopeHeader): Envelope {
  return seal(context, body, header, slice(header.requestSecret, 'sessionSigningKey'))
}

function seal(context: RequestCipherContext, body: Json, header: EnvelopeHeader, signingKey: string): Envelope {
  const certificadoVersion = context.certificateVersion
  const headerEncrypted = encryptHeaderRsa(context, header)
  const bodyEncrypted = encryptEnvelopeBody(header, body)
  const firma = signEnvelope(signingKey, toUtf8(headerEncrypted + bodyEncrypted + certificadoVersion))
  return {certificadoVersion, headerEncrypted, bodyEncrypted, firma}
}

export function encryptEnvelopeBody({requestSecret}: EnvelopeHeader, body: Json): string {
  const json = toUtf8(JSON.stringify(body))
  // Adds at least one space: a body of whole blocks grows by 32 bytes.
  const filled = new Uint8Array(json.length + 32 - (json.length % 32)).fill(32)
  filled.set(json)
  return aesCbcEncryptHex(filled, slice(requestSecret, 'bodyKey'), slice(requestSecret, 'bodyIv'))
}

/** Decrypts a response, whose text may end with spaces. */
export const decryptEnvelopeBody = (ciphertext: string, requestSecret: string): string =>
  aesCbcDecryptText(ciphertext, slice(requestSecret, 'answerKey'), slice(requestSecret, 'answerIv'))

/** Derives the signing key of one request from the secret of the wallet session. */
export function walletSigningKey(walletSessionSecret: string, requestSecret: string): string {
  if (!walletSessionSecret) throw new Error('no wallet session')
  return aesEcbEncryptHex(toUtf8(walletSessionSecret), slice(requestSecret, 'walletSecretKey'))
}

/** Like `walletSigningKey`, but returns `''` instead of throwing. */
export function encryptEcb(text: string, requestSecret: string): string {
  try {
    return walletSigningKey(text, requestSecret)
  } catch (error) {
    log.error('[encryptEcb] error => ', error)
    return ''
  }
}

/** Decrypts a response. Throws when the back end has not sent it for this request. */
export function checkGatewayResponse(answer: Json, {requestId, requestSecret}: EnvelopeHeader): Json {
  const ciphertext = String(answer.bodyEncriptado)
  if (signEnvelope(slice(requestSecret, 'answerSigningKey'), fromHex(ciphertext)) !== answer.bodyFirma) {
    throw new Error('Error - las firmas no coinciden')
  }
  const opened = parseObject(decryptEnvelopeBody(ciphertext, requestSecret))
  if (opened.requestId !== requestId) throw new Error('Error - requestId invalido')
  return opened
}
