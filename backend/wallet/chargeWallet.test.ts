import {expect, test} from 'vitest'
import {RequestCipherContext} from '@/network/crypto'
import {buildEncryptedEnvelope, newEnvelopeHeader} from '@/network/wallet/envelope'
import {setting} from '@/platform/settings'
import {Connections} from '../server/connections'
import type {UserCall} from '../server/feature'
import {newWalletSecret} from '../server/envelope'
import {createWorld} from '../server/world'
import wallet, {chargeWallet, walletAccount} from './index'

const context = new RequestCipherContext()
context.loadCertificate('packages/dravi_billetera/lib/core/certificates/prod_public_certificate.pem')

test('another feature charges no more than was authorised with the PIN, and a payment that arrives twice once', () => {
  const world = createWorld(wallet, {connections: new Connections(), restart: () => {}})
  const {ana} = world.people
  const before = world.ledger.balance(walletAccount(ana))
  const secret = newWalletSecret()
  ana.walletPin = '271828'
  ana.walletSessions = [
    {
      token: 'token',
      secret,
      deviceId: 'phone',
      verificationToken: '',
      state: 'ACTIVA',
      rejection: ['', ''],
      isBeingChecked: true,
      pin: '271828',
    },
  ]
  const session = world.sessions.begin('phone', '')
  const access_token = world.sessions.newToken(session)
  const call = {world, user: ana, session, device: {id: 'phone'}} as UserCall
  const authorise = (monto: number, sesionPin = '271828') => {
    const body = {
      billetera_token: 'token',
      access_token,
      sesionPin,
      transaccionTipo: 'gateway_retiros_preautorizar',
      data: {monto},
    }
    return buildEncryptedEnvelope(context, body, newEnvelopeHeader(), secret)
  }
  const pay = (id: string, pesos: number, envelope: object, extras = 0) =>
    chargeWallet(call, envelope, {id, kind: 'combustible', pesos, extras, seller: 'estacion'})

  const refusal = 'No pudimos autorizar el pago con Orvel Pay.'
  expect(pay('sale-1', 10_000, authorise(9000))).toBe(refusal)
  expect(pay('sale-1', 10_000, authorise(10_000, setting('WALLET_DEFAULT_PIN')))).toBe(refusal)
  const envelope = authorise(10_000)
  expect(pay('sale-1', 10_000, envelope)).toBeUndefined()
  expect(pay('sale-1', 10_000, envelope)).toBeUndefined()
  expect(pay('sale-2', 10_000, envelope)).toBe(refusal)
  // A coupon has come off since.
  expect(pay('sale-2', 8000, authorise(10_000))).toBeUndefined()
  // The tip comes on top of what was held.
  expect(pay('sale-4', 2500, authorise(2000), 500)).toBeUndefined()
  expect(world.ledger.balance(walletAccount(ana))).toBe(before - 20_500)

  expect(pay('sale-1', 9000, authorise(9000))).toMatch(/ya existe/)
  expect(pay('ana-musica', 5690, authorise(5690))).toMatch(/ya existe/)
  ana.accountState = 'BLOQUEADA'
  expect(pay('sale-3', 1000, authorise(1000))).toMatch(/bloqueada/)
  expect(world.ledger.balance(walletAccount(ana))).toBe(before - 20_500)
})
