import {constants, createPrivateKey, privateDecrypt, type KeyObject} from 'node:crypto'
import {readFileSync} from 'node:fs'
import {join} from 'node:path'

const keys = new Map<string, KeyObject>()

function privateKey(name: 'registration' | 'wallet'): KeyObject {
  const known = keys.get(name)
  if (known) return known
  const key = createPrivateKey(readFileSync(join(import.meta.dirname, `../../.local/keys/${name}.private.pem`)))
  keys.set(name, key)
  return key
}

/** Decrypts a JSON object that the app has encrypted for one of this back end's keys. Throws for anything else. */
export function openJson(name: 'registration' | 'wallet', ciphertext: unknown): Record<string, unknown> {
  const plaintext = privateDecrypt(
    {key: privateKey(name), padding: constants.RSA_PKCS1_OAEP_PADDING, oaepHash: 'sha256'},
    Buffer.from(String(ciphertext), 'hex'),
  )
  return JSON.parse(plaintext.toString()) as Record<string, unknown>
}
