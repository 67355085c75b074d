/*
 * Compares the hashes, ciphers and encodings with fixed results or with Node's crypto, so that a
 * change in the output is noticed even if encoding and decoding still match each other. The RSA
 * tests create a fresh key pair, encrypt with its public half and let Node decrypt with the
 * private one. Random output can't be compared with fixed text, so there the tests check what it
 * decrypts to, its length or how its characters are spread.
 */
import {constants, generateKeyPairSync, privateDecrypt} from 'node:crypto'
import {describe, expect, test} from 'vitest'
import {
  aesCbcDecryptText,
  aesCbcEncryptHex,
  aesEcbEncryptHex,
  computeHmacHex,
  deriveStorageKey,
  encryptHeaderRsa,
  fromBase64,
  fromHex,
  generateRequestSecret,
  RequestCipherContext,
  toBase64,
  toHex,
  toUtf8,
} from '.'
import {parseRsaPublicKey} from './rsa'

// The values on the right were made with Node's own crypto.

test.each([
  ['', '', 'b613679a0814d9ec772f95d778c35fc5ff1697c493715653c6c712144292c5ad'],
  ['clave', '{"ciudad":"Ñuñoa"}', '219f8eca91b441a07b090be053ad1542ff9d61fb1b5423cd7e5f16bb7dd1330a'],
  ['x'.repeat(65), 'a', 'fb1113d3fc5c1144d649189251b0b9127e7ab3cf9156c79db72eb0967182760b'],
])('signs with the key "%s"', (key, message, signature) => {
  // The key of 65 characters is longer than the 64-byte block of SHA-256, so HMAC hashes it first.
  expect(computeHmacHex(key, message)).toBe(signature)
})

// The passwords lie on both sides of the 256-byte block: 256 characters fill it exactly, while 257
// are hashed first. If one of these results changed, secrets that are already stored could no
// longer be decrypted.
test.each([
  ['id-equipo', '6ba50af78a99f70470308ae9988c0de3b9b4e3cfaa42c7a8b5d1bf70c4f075b2'],
  ['x'.repeat(100), '394fb6ee68e71892866600ee1e3d9abe429963ff807243f8d37c2b6afef1451e'],
  ['x'.repeat(256), '9dfbebb350d5239410cc9aa219d7be1d36ac057a486938ca496e1990a9ce0ebd'],
  ['x'.repeat(257), '93ed1756d8bf80b8ecb7c0e3c75227427d89b92fd232be962112ada854ec81d4'],
])('derives the key with which phones have stored their secrets', (password, key) => {
  expect(toHex(deriveStorageKey(password, fromHex('0102030405')))).toBe(key)
})

// The lengths cover every remainder of a division by three, and so each amount of filling: 255
// bytes need none, 256 need two characters.
test.each([0, 1, 2, 3, 4, 255, 256])('%d bytes to base64 and back', length => {
  const bytes = Uint8Array.from({length}, (_, at) => 255 - at)
  expect(toBase64(bytes)).toBe(Buffer.from(bytes).toString('base64'))
  expect(fromBase64(toBase64(bytes))).toEqual(bytes)
})

describe('AES', () => {
  const key = 'abcdefghijklmnopqrstuvwxyz012345'
  const iv = '6789abcdefghijkl'
  // Takes exactly two blocks: 31 characters, but 32 bytes, because "Ñ" has two in UTF-8.
  const text = '{"saldo":"1.000","ciudad":"Ñu"}'
  const cbc = '4b54b172ee1620ad8b7790363bc88b6cdc065eac00441521a65a20fadae1a372'

  test('equals the known ciphertexts', () => {
    expect(aesCbcEncryptHex(toUtf8(text), key, iv)).toBe(cbc)
    expect(aesCbcDecryptText(cbc.toUpperCase(), key, iv)).toBe(text)
    expect(aesEcbEncryptHex(toUtf8(text), key)).toBe('f050b96f4ebd72e10a112bb10983a82c15e6d444ad433cd5dd4b859365dc7516')
    // Without padding, empty input has no block to encrypt.
    expect(aesEcbEncryptHex(toUtf8(''), key)).toBe('')
  })

  // The last key has a valid length of 32 characters, so decryption itself succeeds and only the
  // strict UTF-8 decoding fails.
  test.each([
    ['a part of a block', () => aesCbcEncryptHex(toUtf8('short'), key, iv)],
    ['a short key, which would mean a weaker cipher', () => aesEcbEncryptHex(toUtf8(''), key.slice(0, 24))],
    ['an odd number of digits', () => aesCbcDecryptText(cbc.slice(1), key, iv)],
    ['a wrong key, which leaves no readable text', () => aesCbcDecryptText(cbc, iv + iv, iv)],
  ])('refuses %s', (_, attempt) => {
    expect(attempt).toThrow()
  })
})

describe('RSA', () => {
  const modulusBytes = 256
  const pair = generateKeyPairSync('rsa', {modulusLength: 8 * modulusBytes})
  const pem = (type: 'spki' | 'pkcs1') => pair.publicKey.export({type, format: 'pem'}).toString()
  // Sets the parsed key directly, because `loadCertificate` would read it from the app's files.
  const context = (type: 'spki' | 'pkcs1') =>
    Object.assign(new RequestCipherContext(), {publicKey: parseRsaPublicKey(pem(type))})
  // Node has to use the same hash as the encryption, or the padding would not be recognized.
  const open = (hex: string) =>
    privateDecrypt(
      {key: pair.privateKey, oaepHash: 'sha256', padding: constants.RSA_PKCS1_OAEP_PADDING},
      Buffer.from(hex, 'hex'),
    ).toString()

  test.each(['spki', 'pkcs1'] as const)('the private key decrypts a header that was encrypted with a %s key', type => {
    const header = {requestId: 'ñ', requestFecha: 1}
    expect(open(encryptHeaderRsa(context(type), header))).toBe('{"requestId":"ñ","requestFecha":1}')
  })

  test('encrypts up to the maximum length of the key', () => {
    // OAEP takes 66 bytes: two hashes of 32 and two more. Of 256 bytes 190 remain, and the JSON
    // around the value needs 8, which leaves 182 characters.
    const room = modulusBytes - 66 - '{"a":""}'.length
    const header = {a: 'x'.repeat(room)}
    expect(open(encryptHeaderRsa(context('spki'), header))).toBe(JSON.stringify(header))
    expect(() => encryptHeaderRsa(context('spki'), {a: 'x'.repeat(room + 1)})).toThrow('message too long')
  })

  test('a small result keeps its leading zeros', () => {
    const spki = context('spki')
    let hex = ''
    // Each encryption uses a new random seed, so about one result in 256 starts with a zero byte.
    while (!hex.startsWith('00')) hex = encryptHeaderRsa(spki, {a: 1})
    expect(hex).toHaveLength(2 * modulusBytes)
    expect(open(hex)).toBe('{"a":1}')
  })

  test('without a key the result is empty', () => {
    expect(encryptHeaderRsa(new RequestCipherContext(), {a: 1})).toBe('')
  })

  // The cut key lacks its last line of Base64, so the outer length in the DER data points beyond
  // the end.
  test.each([
    ['no PEM', 'hello'],
    ['a cut key', pem('pkcs1').split('\n').toSpliced(-3, 1).join('\n')],
    ['another kind of key', generateKeyPairSync('ed25519').publicKey.export({type: 'spki', format: 'pem'}).toString()],
  ])('refuses %s', (_, text) => {
    expect(() => parseRsaPublicKey(text)).toThrow()
  })
})

test('request secrets use the whole alphabet evenly', () => {
  const secret = generateRequestSecret(36_000)
  expect(secret).toMatch(/^[a-z0-9]{36000}$/)
  const counts = new Map<string, number>()
  for (const character of secret) counts.set(character, (counts.get(character) ?? 0) + 1)
  expect(counts.size).toBe(36)
  // Each of the 36 characters is expected 1000 times with a standard deviation of about 31, so
  // chance alone practically never crosses these limits.
  expect(Math.max(...counts.values())).toBeLessThan(1200)
  expect(Math.min(...counts.values())).toBeGreaterThan(800)
})
