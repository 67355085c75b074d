import {afterEach, expect, test, vi} from 'vitest'
import {openRoute, returnToRoute} from '@/design/navigation'
import {enterStore, openCampaignLink, openStore, openStoreOrder} from '@/features/store'
import {openInWallet} from '@/features/wallet'
import {goToHQ} from '@/session/home'
import {dropUser} from '@/session/perUser'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {followLink} from './linkActions'

vi.mock('@/features/account', () => ({handleQrLoginLink: vi.fn()}))
vi.mock('@/features/loyalty', () => ({openLoyaltyOnboardingForNonMembers: vi.fn()}))
vi.mock('@/features/remittances', () => ({openRemittancesModule: vi.fn()}))
vi.mock('@/features/scanner', () => ({openHomeScanner: vi.fn()}))
vi.mock('@/features/store', () => ({
  enterStore: vi.fn(),
  openCampaignLink: vi.fn(),
  openStore: vi.fn(),
  openStoreOrder: vi.fn(),
}))
vi.mock('@/features/wallet', async original => ({...(await original<object>()), openInWallet: vi.fn()}))
vi.mock('@/session/home', () => ({
  goToHQ: vi.fn(),
  openFreshHome: vi.fn(async () => true),
  refreshPerson: vi.fn(async () => true),
}))

afterEach(() => {
  vi.clearAllMocks()
  dropUser()
  orvelPayRemoteSettings.nationalPayments = false
})

const follow = (link: string) => followLink(`https://app.orvel.example${link}`)

test.each([
  ['/perfil_usuario', '/profile'],
  ['/misiones', '/missions'],
  ['/referidos?codigo=A%20B', '/redeem_manual', {codigo: 'A B'}],
  ['/mapa_ambrel', '/map/worlds', {tab: 3}],
])('%s opens %s', async (link, ...route) => {
  await follow(link)
  expect(openRoute).toHaveBeenCalledExactlyOnceWith(...route)
})

test.each(['/referidos', '/scango', '/no_existe', '/webview', '/webview?url=javascript:alert(1)', '/abonoorvelpay'])(
  '%s opens nothing',
  async link => {
    await follow(link)
    expect(openRoute).not.toHaveBeenCalled()
    expect(returnToRoute).not.toHaveBeenCalled()
  },
)

test('a link names a contact by phone number only: any other text could pass for the title of a page', async () => {
  await follow('/billetera_cobros_pagos?phone=Llama%20al%20600%20123')
  expect(openInWallet).not.toHaveBeenCalled()
  await follow('/billetera_cobros_pagos?phone=+56911112222&contactName=Banco')
  vi.mocked(openInWallet).mock.lastCall![0]()
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/orvelpay/contacto', {phone: '56911112222'})
})

test('links to a store and to an order', async () => {
  await follow('/launcher_tindra')
  expect(enterStore).toHaveBeenCalledExactlyOnceWith('DYNAMICLINK')
  await follow('/launcher_tindra?id_tienda=T1&id_cupon=C1')
  const campaign = {kind: 'coupon', id: 'C1'}
  expect(openStore).toHaveBeenCalledExactlyOnceWith('T1', {origin: 'DYNAMICLINK', campaign})
  await follow('/scango?pedido_id=7')
  await follow('/tienda/estado_pedido?pedidoId=8&pedido_id=7')
  expect(vi.mocked(openStoreOrder).mock.calls).toEqual([['7'], ['8']])
})

test('a link to a coupon or promotion without a store opens it for the till, and other parameters alone lead home', async () => {
  await follow('/launcher_tindra?id_cupon=C1')
  await follow('/launcher_tindra?id_promocion=P1')
  expect(vi.mocked(openCampaignLink).mock.calls).toEqual([
    ['coupon', 'C1'],
    ['promotion', 'P1'],
  ])
  await follow('/launcher_tindra?id_cupon=C1&id_promocion=P1')
  expect(openCampaignLink).toHaveBeenLastCalledWith('promotion', 'P1')
  await follow('/launcher_tindra?campana=X')
  expect(goToHQ).toHaveBeenCalledOnce()
  expect(openRoute).not.toHaveBeenCalled()
})

test('links into the wallet do nothing while its additional services are disabled', async () => {
  await follow('/abonoorvelpay')
  expect(openInWallet).not.toHaveBeenCalled()

  orvelPayRemoteSettings.nationalPayments = true
  await follow('/abonoorvelpay')
  vi.mocked(openInWallet).mock.lastCall![0]()
  expect(openRoute).toHaveBeenCalledExactlyOnceWith('/orvelpay/abono')
})
