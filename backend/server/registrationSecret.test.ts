/*
 * Encrypts registration secrets with the app's own code and opens them with the back end's, so
 * both sides have to agree on format, key pair and digest. `seal` makes a valid secret unless a
 * test overrides a value or the certificate.
 */
import {expect, test} from 'vitest'
import {encryptHeaderRsa, registrationKeyDigest, RequestCipherContext} from '@/network/crypto'
import {openRegistrationSecret} from './registrationSecret'

const payload = {
  versionCertificado: 'V1',
  encriptedSecretA: 'abcdefghij0123456789',
  requestFecha: Math.round(Date.now() / 1000),
  key: registrationKeyDigest(),
}

function seal(values: object, certificate = 'lib/core/certificates/public_key_dravi.pem') {
  const context = new RequestCipherContext()
  context.loadCertificate(certificate)
  return encryptHeaderRsa(context, {...payload, ...values})
}

// The numbers are seconds added to the date, 86,400 being one day; the date must not matter.
test.each([
  ['now', 0],
  ['on a phone whose clock was set to tomorrow', 86_400],
  ['on one that is an hour behind', -3600],
])('the back end decrypts a secret that the app has created %s', (_, ahead) => {
  const secretA = seal({requestFecha: payload.requestFecha + ahead})
  expect(openRegistrationSecret(secretA)).toBe('abcdefghij0123456789')
})

// Each sealed case differs from the valid one in a single point. Replacing the last digit by 1 if
// it is 0, and otherwise by 0, changes it in every case.
test.each([
  ['another app', seal({key: '0'.repeat(64)})],
  ['another certificate version', seal({versionCertificado: 'V2'})],
  ['a secret that is too short', seal({encriptedSecretA: 'a'})],
  ['another key pair', seal({}, 'packages/dravi_billetera/lib/core/certificates/prod_public_certificate.pem')],
  ['a changed ciphertext', seal({}).replace(/.$/, digit => (digit === '0' ? '1' : '0'))],
  ['an app without its certificate', ''],
  ['nothing', undefined],
])('refuses %s', (_, secretA) => {
  expect(openRegistrationSecret(secretA)).toBeUndefined()
})
