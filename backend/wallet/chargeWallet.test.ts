/*
 * Tests payments that other features charge to the wallet, up to the balance in the ledger.
 * `openWallet` gives Ana a PIN and an open wallet session, and its `authorise` encrypts a payment
 * authorisation with the secret of that session. The first test runs a whole fuel sale with a
 * refund, the second calls `chargeWallet` directly and checks when it refuses. Both compare
 * balances with the one at the start, so they don't depend on the seeded amount.
 */
import {expect, test} from 'vitest'
import {RequestCipherContext} from '@/network/crypto'
import {buildEncryptedEnvelope, newEnvelopeHeader} from '@/network/wallet/envelope'
import {setting} from '@/platform/settings'
import {Connections} from '../server/connections'
import {offerSale, startPayment} from '../fuel/sales'
import {newWalletSecret} from '../server/envelope'
import type {Feature, UserCall} from '../server/feature'
import {findFeatures} from '../server/findFeatures'
import {createWorld} from '../server/world'
import wallet, {chargeWallet, walletAccount} from './index'

const context = new RequestCipherContext()
context.loadCertificate('packages/dravi_billetera/lib/core/certificates/prod_public_certificate.pem')

/** Opens Ana's wallet on a phone. `authorise` returns the authorisation that the app would send with a payment. */
function openWallet(features: Feature[]) {
  const world = createWorld(features, {connections: new Connections(), restart: () => {}})
  const {ana} = world.people
  // The same secret goes into the stored session and into the envelopes; the back end needs both
  // to match in order to read an authorisation.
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
  // Holds only the parts listed here. The cast hides that from the compiler, so code that starts
  // to use another part of the call would find undefined.
  const call = {world, user: ana, session, device: {id: 'phone'}} as UserCall
  const authorise = (monto: number, sesionPin = '271828') => {
    const body = {
      billetera_token: 'token',
      access_token,
      sesionPin,
      transaccionTipo: 'gateway_retiros_preautorizar',
      data: {monto},
    }
    // Takes a new header on each call, so two authorisations of the same amount are still separate
    // envelopes.
    return buildEncryptedEnvelope(context, body, newEnvelopeHeader(), secret)
  }
  return {world, ana, call, authorise}
}

test('the price of fuel that was not taken is refunded, in the balance and in the movements', async () => {
  // A sale passes through the fuel feature and the wallet, so this world needs all features; the
  // next test gets by with the wallet alone.
  const {world, ana, call, authorise} = openWallet(await findFeatures())
  const before = world.ledger.balance(walletAccount(ana))
  offerSale(world, {
    id: 'sale',
    company: 'ORVELCOMBUSTIBLE',
    origin: 'COMBUSTIBLE_AUTOSERVICIO',
    seller: 'station:1',
    sellerName: 'Orvel Ruta 68',
    price: () => 20_000,
    // Returns 4000 of the 20,000 as soon as the sale is paid, which leaves 16,000 charged.
    onPaid: ({giveBack}) => giveBack(4000),
  })
  const order = {kind: 'BILLETERA', method: '1', coupon: '', tip: 0, carbon: 0, wallet: authorise(20_000)}
  expect(startPayment(call, 'sale', order)).toMatchObject({state: 'running'})
  world.clock.forward(5)
  expect(world.ledger.balance(walletAccount(ana))).toBe(before - 16_000)
  // The newest movement comes first, so the refund stands before the payment. They are two
  // entries, not one of 16,000.
  expect(ana.walletMovements.slice(0, 2)).toMatchObject([
    {pesos: 4000, signo: 'CREDITO', texts: {desdeTitulo: 'Orvel Ruta 68'}},
    {pesos: 20_000, signo: 'DEBITO', texts: {haciaTitulo: 'Orvel Ruta 68'}},
  ])
  world.clock.stop()
})

test('another feature can only charge what was authorised with the PIN, and a repeated payment is charged once', () => {
  const {world, ana, call, authorise} = openWallet(wallet)
  const before = world.ledger.balance(walletAccount(ana))
  // Gives undefined when the payment succeeds, otherwise the message for the user.
  const pay = (id: string, pesos: number, envelope: object, extras = 0) =>
    chargeWallet(call, envelope, {id, kind: 'combustible', pesos, extras, seller: 'estacion', sellerName: 'Orvel'})

  const refusal = 'No pudimos autorizar el pago con Orvel Pay.'
  // The first attempt asks for more than was authorised; the second has the right amount but
  // another PIN.
  expect(pay('sale-1', 10_000, authorise(9000))).toBe(refusal)
  expect(pay('sale-1', 10_000, authorise(10_000, setting('WALLET_DEFAULT_PIN')))).toBe(refusal)
  const envelope = authorise(10_000)
  expect(pay('sale-1', 10_000, envelope)).toBeUndefined()
  expect(pay('sale-1', 10_000, envelope)).toBeUndefined()
  // An envelope is tied to the sale that it first paid: the same id again is a repetition, a new
  // id is refused.
  expect(pay('sale-2', 10_000, envelope)).toBe(refusal)
  // A coupon has reduced the price since the authorisation.
  expect(pay('sale-2', 8000, authorise(10_000))).toBeUndefined()
  // The tip is charged in addition to the authorised price.
  expect(pay('sale-4', 2500, authorise(2000), 500)).toBeUndefined()
  // 10,000 for sale-1, 8000 for sale-2 and 2500 for sale-4, tip included. The repetition and the
  // refusals add nothing.
  expect(world.ledger.balance(walletAccount(ana))).toBe(before - 20_500)

  // A known id with a new envelope is no repetition. The id in the next line isn't created here,
  // so it exists from the start of the world.
  expect(pay('sale-1', 9000, authorise(9000))).toMatch(/ya existe/)
  expect(pay('ana-musica', 5690, authorise(5690))).toMatch(/ya existe/)
  ana.accountState = 'BLOQUEADA'
  expect(pay('sale-3', 1000, authorise(1000))).toMatch(/bloqueada/)
  expect(world.ledger.balance(walletAccount(ana))).toBe(before - 20_500)
})
