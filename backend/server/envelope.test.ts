/*
 * Runs the app's envelope code against the back end's, so that both must agree on keys, padding
 * and signatures. A request built by the app is opened here, and the sealed answer goes back to
 * the app's check with the header of that request. The refusals expect the reason of the first
 * check that fails, in this order: certificate, header, body, signature, repeated id.
 */
import {beforeEach, describe, expect, test} from 'vitest'
import {RequestCipherContext} from '@/network/crypto'
import {
  buildEncryptedEnvelope,
  buildSessionEnvelope,
  checkGatewayResponse,
  newEnvelopeHeader,
  type Envelope,
} from '@/network/wallet/envelope'
import {newWalletSecret, openSessionEnvelope, openWalletEnvelope} from './envelope'

const context = new RequestCipherContext()
context.loadCertificate('packages/dravi_billetera/lib/core/certificates/prod_public_certificate.pem')

const walletSecret = newWalletSecret()
const body = {billetera_token: 'mine', transaccionTipo: 'gateway_usuarios_consultar', data: {ciudad: 'Ñuñoa'}}
/**
 * For a token other than "mine" there is no secret and so no signing key, which the back end
 * reports as a wrong signature.
 */
const secretOf = (asked: Record<string, unknown>) => (asked.billetera_token === 'mine' ? walletSecret : undefined)
let usedIds: Set<string>

beforeEach(() => {
  usedIds = new Set()
})

test('the back end decrypts a request of the app, and the app decrypts the response', () => {
  const header = newEnvelopeHeader()
  const opened = openWalletEnvelope(buildEncryptedEnvelope(context, body, header, walletSecret), secretOf, usedIds)
  expect(opened.body).toEqual(body)

  // "Íñigo" has 5 characters but 7 bytes. The back end fills the JSON with spaces to a multiple of
  // 16 bytes, because automatic padding is off. Counting characters would leave 2 bytes over, and
  // the cipher would throw.
  const answer = opened.seal({data: {saldo: 1000, nombre: 'Íñigo'}})
  expect(checkGatewayResponse(answer, header)).toMatchObject({data: {saldo: 1000, nombre: 'Íñigo'}})
  expect(() => checkGatewayResponse(answer, newEnvelopeHeader())).toThrow('Error - las firmas no coinciden')
})

test('a wallet session begins without a session secret', () => {
  const header = newEnvelopeHeader()
  // The signing key is the first 32 characters of the request's own secret here, so neither side
  // passes a wallet secret.
  const opened = openSessionEnvelope(buildSessionEnvelope(context, {sesionTipo: 'AUTENTICAR'}, header), usedIds)
  expect(opened.body).toEqual({sesionTipo: 'AUTENTICAR'})
  expect(checkGatewayResponse(opened.seal({sesionSecret: 'x'}), header).sesionSecret).toBe('x')
})

describe('the back end refuses', () => {
  // `changes` replace parts of a finished envelope, so its signature no longer fits them. Another
  // `secret` or `sent` is used before signing and gives an envelope that is consistent in itself.
  const sealed = (changes: Partial<Envelope> = {}, secret = walletSecret, sent: object = body) => ({
    ...buildEncryptedEnvelope(context, {...sent}, newEnvelopeHeader(), secret),
    ...changes,
  })
  // Has its own request secret. Its header can be read, but yields the wrong key for another body.
  // Decryption without padding then returns garbage, and parsing that as JSON fails before the
  // signature is checked.
  const other = sealed()
  const registration = new RequestCipherContext()
  registration.loadCertificate('lib/core/certificates/public_key_dravi.pem')

  test.each([
    ['a changed body', sealed({bodyEncrypted: other.bodyEncrypted}), 'unreadable body'],
    ['the header of another request', sealed({headerEncrypted: other.headerEncrypted}), 'unreadable body'],
    ['a changed signature', sealed({firma: other.firma}), 'wrong signature'],
    ['an upper-case signature', {...other, firma: other.firma.toUpperCase()}, 'wrong signature'],
    ['a signature with the empty key', sealed({}, ''), 'wrong signature'],
    ['the secret of another wallet', sealed({}, newWalletSecret()), 'wrong signature'],
    ['a wallet that it does not know', sealed({}, walletSecret, {billetera_token: 'theirs'}), 'wrong signature'],
    ['another certificate version', sealed({certificadoVersion: 'V2'}), 'unknown certificate'],
    [
      'an envelope for another key',
      buildEncryptedEnvelope(registration, body, newEnvelopeHeader(), walletSecret),
      'unreadable header',
    ],
    ['the session form inside a session', buildSessionEnvelope(context, body, newEnvelopeHeader()), 'wrong signature'],
    ['nothing', undefined, 'unknown certificate'],
  ])('%s', (_, envelope, reason) => {
    expect(() => openWalletEnvelope(envelope, secretOf, usedIds)).toThrow(reason)
  })

  test('the same request a second time', () => {
    const envelope = sealed()
    openWalletEnvelope(envelope, secretOf, usedIds)
    // Only the id can fail here: the first call has passed every check and entered the id in
    // `usedIds`.
    expect(() => openWalletEnvelope(envelope, secretOf, usedIds)).toThrow('request seen before')
  })
})
