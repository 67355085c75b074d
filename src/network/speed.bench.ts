/*
 * Measures what signing a request and encrypting a wallet call cost, next to a plain hash as the
 * yardstick. The inputs are built once, outside the measured functions, so that only the work
 * itself is timed.
 */
import {createHash, randomBytes} from 'node:crypto'
import {bench, describe} from 'vitest'
import {credentials} from './credentials'
import {signedHeaders} from './signature'
import {walletContext} from './wallet/certificate'
import {buildEncryptedEnvelope, newEnvelopeHeader} from './wallet/envelope'

/**
 * The 2000 letters take two bytes each in UTF-8, about 4 kB of text.
 */
const body = {tipoTransaccion: 'gateway_cuentas_consultar', body: {texto: 'ñ'.repeat(2000)}}
const text = JSON.stringify(body)
const block = randomBytes(256 * 1024)
const sessionSecret = 'a'.repeat(64)
Object.assign(credentials, {accessToken: 'token', secret: 'b'.repeat(40)})

// Compare the ratios to the first result ("yardstick"): they don't depend on the speed of the machine.
describe('signing and sealing', () => {
  bench('yardstick: this machine hashes 256 KiB', () => void createHash('sha256').update(block).digest())
  bench('signature of a call', () => void signedHeaders(text))
  // A new header is created in each round, so its cost is included.
  bench('envelope of a wallet call', () => {
    buildEncryptedEnvelope(walletContext(), body, newEnvelopeHeader(), sessionSecret)
  })
})
