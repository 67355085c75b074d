/*
 * Reads RSA public keys from PEM text and encrypts short messages with them. Parsing unwraps the
 * nested DER values down to modulus and exponent, which are kept as big integers. Encryption pads
 * the message with a random seed to the size of the modulus, treats the block as one number,
 * raises it to the exponent and writes the result as bytes of fixed length.
 */
import {sha256} from '@noble/hashes/sha2.js'
import {concatBytes} from '@noble/hashes/utils.js'
import {randomBytes} from '@/platform/phone/randomBytes'
import {fromBase64, fromHex, toHex} from './bytes'

export type RsaPublicKey = {modulus: bigint; exponent: bigint; modulusBytes: number}

const hashBytes = 32
const rsaEncryption = '2a864886f70d010101'

/**
 * Reads the bytes as big-endian. Empty input counts as 0, because `BigInt('0x')` would throw.
 */
const toInteger = (bytes: Uint8Array) => BigInt(`0x${toHex(bytes) || '0'}`)

/** Reads an RSA public key, written either as SubjectPublicKeyInfo or as PKCS#1. */
export function parseRsaPublicKey(pem: string): RsaPublicKey {
  const block = /-----BEGIN (RSA )?PUBLIC KEY-----([\w+/=\s]+)-----END \1?PUBLIC KEY-----/.exec(pem)
  if (!block?.[2]) throw new Error('no RSA public key in this PEM text')
  let der: Uint8Array = fromBase64(block[2].replace(/\s/g, ''))
  // Without "RSA" in the PEM label, the key is wrapped together with the name of its algorithm.
  if (!block[1]) {
    const [algorithm, key] = derValues(derValues(der)[0])
    if (toHex(derValues(algorithm)[0] ?? new Uint8Array()) !== rsaEncryption) throw new Error('not an RSA key')
    // A bit string starts with the number of its unused bits.
    der = key?.subarray(1) ?? der
  }
  // The zero byte that DER puts before a large modulus vanishes in the conversion, so it does not
  // count in `modulusBytes`.
  const [modulus, exponent] = derValues(derValues(der)[0]).map(toInteger)
  if (!modulus || !exponent) throw new Error('not an RSA key')
  return {modulus, exponent, modulusBytes: Math.ceil(modulus.toString(16).length / 2)}
}

/** Returns the contents of consecutive DER values. */
function derValues(der: Uint8Array = new Uint8Array()): Uint8Array[] {
  const values: Uint8Array[] = []
  for (let at = 0; at < der.length;) {
    let length = der[at + 1] ?? 0
    at += 2
    // In the long form, the low seven bits tell how many bytes hold the length: 82 01 0a means two
    // bytes with the length 266.
    if (length > 127) {
      const lengthEnd = at + (length & 127)
      length = Number(toInteger(der.subarray(at, lengthEnd)))
      at = lengthEnd
    }
    if (at + length > der.length) throw new Error('the key is cut off')
    values.push(der.subarray(at, at + length))
    at += length
  }
  return values
}

/** RSAES-OAEP with SHA-256 for hash and mask, and an empty label. */
export class OaepSha256Encoding {
  private labelHash = sha256(new Uint8Array())

  constructor(
    private key: RsaPublicKey,
    private random = randomBytes,
  ) {}

  encrypt(message: Uint8Array): Uint8Array {
    const {modulus, exponent, modulusBytes} = this.key
    // A key of 256 bytes has room for 190 bytes of message, and then `fill` is 0.
    const fill = modulusBytes - 2 * hashBytes - 2 - message.length
    if (fill < 0) throw new Error('message too long')
    const data = concatBytes(this.labelHash, new Uint8Array(fill), Uint8Array.of(1), message)
    const seed = this.random(hashBytes)
    // The order matters: the seed masks the data, and the masked data then masks the seed. The
    // receiver undoes this in reverse.
    const maskedData = xor(data, mask(seed, data.length))
    const maskedSeed = xor(seed, mask(maskedData, hashBytes))
    // The zero byte that starts an OAEP block is left out, as it does not change the number. It
    // keeps the number below the modulus.
    const cipher = power(toInteger(concatBytes(maskedSeed, maskedData)), exponent, modulus)
    // A small number has fewer digits, but the receiver expects the full length of the modulus.
    return fromHex(cipher.toString(16).padStart(2 * modulusBytes, '0'))
  }
}

const xor = (bytes: Uint8Array, other: Uint8Array) => bytes.map((byte, at) => byte ^ (other[at] ?? 0))

function mask(seed: Uint8Array, length: number): Uint8Array {
  // Hashes the seed with a rising counter: 223 bytes need seven blocks of 32, of which the last is
  // cut.
  const blocks = Array.from({length: Math.ceil(length / hashBytes)}, (_, count) =>
    sha256(concatBytes(seed, Uint8Array.of(0, 0, 0, count))),
  )
  return concatBytes(...blocks).subarray(0, length)
}

function power(base: bigint, exponent: bigint, modulus: bigint): bigint {
  let result = 1n
  // Goes through the bits from the highest: for the exponent 5, binary 101, the result becomes
  // base, base², then base⁵. Reducing at each step keeps the numbers small.
  for (const bit of exponent.toString(2)) {
    result = (result * result) % modulus
    if (bit === '1') result = (result * base) % modulus
  }
  return result
}
