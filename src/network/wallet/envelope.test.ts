/*
 * Checks the wallet envelopes in both directions against fixed ciphertexts and signatures. A
 * constant header takes the place of `newEnvelopeHeader`, whose id, secret and time vary, so
 * sealing gives repeatable text. The same header then opens a recorded answer, because both
 * directions cut their keys from one request secret. The last tests alter the answer or the header
 * and expect a particular error.
 */
import {expect, test} from 'vitest'
import {fromHex, RequestCipherContext, signEnvelope} from '../crypto'
import {
  buildEncryptedEnvelope,
  buildSessionEnvelope,
  checkGatewayResponse,
  encryptEcb,
  encryptEnvelopeBody,
} from './envelope'

// The hexadecimal values were created with Node's own crypto. Phones and the wallet's back end depend on them.

const requestSecret = 'abcdefghijklmnopqrstuvwxyz0123456789'.repeat(3).slice(0, 96)
const header = {requestId: 'a'.repeat(40), requestSecret, requestFecha: 1_700_000_000}
/**
 * "Ñ" and "ñ" take two bytes each in UTF-8, so these 74 characters of JSON become 76 bytes. Filled
 * with spaces to 96 bytes, they give the 192 hexadecimal digits below.
 */
const body = {transaccionTipo: 'gateway_usuarios_consultar', data: {ciudad: 'Ñuñoa'}}
const walletSecret = '0123456789abcdef0123456789abcdef'
const bodyEncrypted =
  '8fd4bd893bfc210ca617ee0484ae53bd817ac305834fb662ef8513e9c5874ec7509987e05d09c918243fd2ab6f496c95' +
  '8b16346f07f630b1833596d0158e4abba256959b3ba4dd6f8a67ac67f9ffdf03637c0ee7d3b88d4d9057c28a9adb7649'

// Without a key the encrypted header is empty, and the rest is the same each time.
const keyless = new RequestCipherContext()
const inSession = (secret: string) => buildEncryptedEnvelope(keyless, body, header, secret)

test.each([
  ['in a session', inSession(walletSecret), '291f9564398fd9315ce4d9ce2c84fb30644d4d2feefd3f76288d3fb5ff9e7a9b'],
  ['without a secret', inSession(''), '2ac85a8844f18315f869bee0f72cbe6a6b508194a144f17de1ea0b578082af4e'],
  [
    'to begin a session',
    buildSessionEnvelope(keyless, body, header),
    'd94194be096cea5a940d7f7bca7fcebe3734a90b1e25809f9e2be2d79ff0c0ba',
  ],
])('the envelope %s', (_, envelope, firma) => {
  // Comparing the JSON text also fixes the order of the properties, which `toEqual` would ignore.
  expect(JSON.stringify(envelope)).toBe(
    JSON.stringify({certificadoVersion: 'V1', headerEncrypted: '', bodyEncrypted, firma}),
  )
})

test.each([
  [63, 64],
  [64, 96],
])('a body of %d bytes is padded to %d', (length, filled) => {
  // The JSON around the text takes 8 characters, so 55 or 56 letters make a body of 63 or 64
  // bytes.
  const text = 'x'.repeat(length - '{"a":""}'.length)
  expect(encryptEnvelopeBody(header, {a: text})).toHaveLength(2 * filled)
})

test.each([
  ['a short request secret', walletSecret, requestSecret.slice(0, 56)],
  ['a session secret of broken blocks', 'x'.repeat(20), requestSecret],
])('%s gives no signing key', (_, secret, request) => {
  // The shortened request secret leaves 24 characters for the key instead of 32, and 20 characters
  // are no multiple of the 16-byte block. `encryptEcb` logs either error and returns an empty
  // text.
  expect(encryptEcb(secret, request)).toBe('')
})

const answer = {
  bodyEncriptado:
    'f209f9b83c088274b4c8408d962c363eeead75eb7723a54473a12245c2ff2f301dc317bb92cf01d573bf6dcb78423a3a' +
    '9e0c5c324f47e6d8644fbc76eacfa0b988395553ea08dffeb75990649e8cb172',
  bodyFirma: 'f164ea9bb8128436437c88e3a92cee27dd9237153f23148e9dd554b49e43661e',
}

test('decrypts the response to this request', () => {
  const opened = {requestId: header.requestId, data: {saldo: 1000}}
  expect(checkGatewayResponse(answer, header)).toEqual(opened)
  // The signature covers the decoded bytes, so the case of the ciphertext's digits does not
  // matter. `bodyFirma` itself is compared as text.
  const inCapitals = {...answer, bodyEncriptado: answer.bodyEncriptado.toUpperCase()}
  expect(checkGatewayResponse(inCapitals, header)).toEqual(opened)
})

/**
 * Signs altered ciphertext again, so that it passes the signature check and fails only at a later
 * step.
 */
const signed = (bodyEncriptado: string) => ({
  bodyEncriptado,
  bodyFirma: signEnvelope(requestSecret.slice(64), fromHex(bodyEncriptado)),
})

// The rows stop at different steps: odd digits fail while decoding, before the signatures are
// compared, and the cut answer fails while parsing. The first row keeps the request secret, so
// only the id differs.
test.each([
  ['the answer to another request', answer, {...header, requestId: 'b'.repeat(40)}, 'Error - requestId invalido'],
  [
    'a signature in capitals',
    {...answer, bodyFirma: answer.bodyFirma.toUpperCase()},
    header,
    'Error - las firmas no coinciden',
  ],
  ['an answer that was cut', signed(answer.bodyEncriptado.slice(0, 64)), header, 'JSON'],
  ['half a digit pair', {...answer, bodyEncriptado: answer.bodyEncriptado.slice(1)}, header, 'must be even'],
])('refuses %s', (_, given, request, reason) => {
  expect(() => checkGatewayResponse(given, request)).toThrow(reason)
})
