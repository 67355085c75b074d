/*
 * Checks that an acceptance is noted in the wallet's local data at once, without waiting for them
 * to be loaded again.
 */
import {expect, test, vi} from 'vitest'
import '@test/mocks'
import type {WalletHomeInfo} from '../walletData'
import {wallet} from '../WalletStore'
import {acceptUpdatedTerms} from './TermsAcceptance'

vi.mock('@/features/pin', () => ({}))
vi.mock('../changeWallet', () => ({changeWallet: async () => ({kind: 'answer', data: true}), inWallet: vi.fn()}))

test('terms that were accepted are not shown again while the wallet loads its data on a slow connection', async () => {
  const home = {
    usuario: {actualizacionTerminosCondiciones: {modalBloqueante: true, requiereActualizar: true}},
    configuracion: {terminosCondiciones: {version: 2}},
    cuentas: [{tipoCuenta: 'natural', cuentaId: '7'}],
  }
  // These data already have a version and a personal account, so `acceptUpdatedTerms` needs no
  // refresh and goes straight to the mocked change, which answers with success.
  wallet().homeData.set(home as unknown as WalletHomeInfo)
  expect(await acceptUpdatedTerms()).toBe(true)
  expect(wallet().home?.usuario.actualizacionTerminosCondiciones.requiereActualizar).toBe(false)
})
