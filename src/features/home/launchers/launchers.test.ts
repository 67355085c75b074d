/*
 * Checks which cards, tiles and sheet buttons result from a remote configuration, and which names,
 * lines and badges they get. The helpers write to the same global settings and user data that the
 * code reads, and these are reset after each test. Nothing is drawn, and no service is opened.
 */
import {runInAction} from 'mobx'
import {afterEach, expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import type {OwnWallet} from '@/session/paymentMethods/walletStates'
import {appRemoteSettings, type LauncherButton} from '@/session/remoteSettings'
import {emptyUserData, type UserData} from '@/session/userData'
import {homeCards, homeTiles, isNewOnHome} from './homeLaunchers'
import {ServiceCategories} from './ServiceCategories'
import {nameOf, services} from './services'

// An empty module is enough, since openWallet is touched only when the wallet is opened.
vi.mock('@/features/wallet', () => ({}))

const button = (id_btn: string, fields: Partial<LauncherButton> = {}): LauncherButton => ({
  id_btn,
  badget: false,
  name: '',
  fidelidad: '',
  ...fields,
})

/**
 * Cards and tiles are put in separate groups, so the code has to gather its buttons from all
 * groups.
 */
function configure(cards: LauncherButton[], tiles: LauncherButton[] = [], sheet: LauncherButton[] = []) {
  runInAction(() => {
    appRemoteSettings.launcherButtons = [
      {btn_two: cards, btn_full: []},
      {btn_two: [], btn_full: tiles},
    ]
    appRemoteSettings.modalLauncherButtons = [{btn_two: [], btn_full: sheet}]
  })
}

function meet(fields: Partial<UserData>, estadoBilletera: OwnWallet = 'none') {
  const user = emptyUserData()
  // The wallet state is set last, so a usuario among the fields would be replaced.
  userDataState.setCurrentUserData({...user, ...fields, usuario: {...user.usuario, estadoBilletera}})
}

afterEach(() => {
  // Settings and user outlive a test and would otherwise affect the next one.
  configure([])
  userDataState.forget()
})

test.each([
  [[], ['orvelPay_acceso', 'cuponesBrio_acceso']],
  [['tindra_acceso'], ['tindra_acceso', 'orvelPay_acceso']],
  [['orvelPay_acceso'], ['orvelPay_acceso', 'cuponesBrio_acceso']],
  [
    ['catalogoBrio2_acceso', 'cuponesBrio_acceso', 'tindra_acceso'],
    ['catalogoBrio2_acceso', 'cuponesBrio_acceso'],
  ],
  [
    ['no_existe', 'zez_acceso'],
    ['orvelPay_acceso', 'cuponesBrio_acceso'],
  ],
])('cards configured as %j show %j', (configured, shown) => {
  // A single known card is completed with the first default that isn't there yet, and three are
  // cut to two. 'zez_acceso' exists but has no line, so it can't be a card.
  configure(configured.map(id => button(id)))
  expect(homeCards()).toEqual(shown)
})

test('without a configuration home shows the default tiles, none of them marked as new', () => {
  expect(homeTiles().map(id => nameOf(services[id]!, 'tile'))).toEqual([
    'Compra aquí',
    'Nimbo Express',
    'Catálogo Brio',
    'Misiones Brio',
    'Parking digital',
    'Pagar cuentas',
    'Transferir al extranjero',
    'Carga zez!',
  ])
  expect(homeTiles().filter(id => isNewOnHome(id, 'tile'))).toEqual([])
})

test('the first button with an id decides about the badge, and unknown ids are skipped', () => {
  // The later 'zez_acceso' has no badge but doesn't undo the first. Tiles keep repeated ids and
  // lose only unknown ones.
  configure([], [button('zez_acceso', {badget: true}), button('nada'), button('zez_acceso')])
  expect(homeTiles()).toEqual(['zez_acceso', 'zez_acceso'])
  expect(isNewOnHome('zez_acceso', 'tile')).toBe(true)
})

test.each([
  ['', 'Nimbo Express'],
  ['Envíos', 'Envíos'],
  ['x'.repeat(24), 'x'.repeat(24)],
  ['x'.repeat(25), 'Nimbo Express'],
])('a courier named "%s" reads "%s"', (name, label) => {
  configure([], [button('nimboTracking_acceso', {name})])
  expect(nameOf(services.nimboTracking_acceso!, 'tile')).toBe(label)
  // The name was configured for home only; the sheet reads its own buttons and keeps the default.
  // On the tile, 24 characters still fit and 25 don't.
  expect(nameOf(services.nimboTracking_acceso!, 'sheet')).toBe('Nimbo Express')
})

test.each([
  ['none', '¡Activa tu cuenta!', true],
  ['open', 'Revisa tu saldo', false],
  ['withoutPin', '¡Activa tu cuenta!', false],
] as const)('a wallet in state %s reads "%s"; new: %s', (state, line, isNew) => {
  // 'withoutPin' still invites to activate the account, but only 'none' counts as new.
  meet({}, state)
  expect(services.orvelPay_acceso!.line!()).toBe(line)
  expect(isNewOnHome('orvelPay_acceso', 'card')).toBe(isNew)
})

test.each([
  [-1, '¿Tienes un código?'],
  [0, '¿Tienes un código?'],
  [1, '1 disponible'],
  [2, '2 disponibles'],
])('%i coupons read "%s"', (cuponesVigentes, line) => {
  meet({cuponesVigentes})
  expect(services.cuponesBrio_acceso!.line!()).toBe(line)
})

test.each([
  [1250, 'Tienes 1.250 pts.'],
  [undefined, 'Canjea aquí'],
])('%s points read "%s"', (saldoPuntosOrvel, line) => {
  meet({saldoPuntosOrvel})
  expect(services.catalogoBrio_acceso!.line!()).toBe(line)
})

test('the sheet lists each service once per category, and buttons do not change until the next start', () => {
  const wallet = button('orvelPay_acceso', {fidelidad: 'finanzas'})
  // The repeated wallet must appear once; the unknown category and the unknown id must vanish.
  configure(
    [],
    [],
    [wallet, wallet, button('zez_acceso', {fidelidad: 'nada'}), button('nada', {fidelidad: 'finanzas'})],
  )
  // A separate instance keeps the shared one free of this test's buttons.
  const categories = new ServiceCategories()
  categories.refresh()
  const ids = (category: keyof typeof categories.lists) => categories.lists[category].map(({id}) => id)
  expect([ids('finanzas'), ids('movilidad')]).toEqual([['orvelPay_acceso'], []])

  configure(
    [],
    [],
    [
      {...wallet, badget: true},
      {...wallet, fidelidad: 'beneficios'},
    ],
  )
  categories.refresh()
  // The wallet joins 'beneficios' and also stays in 'finanzas', because refresh never removes a
  // button. Its badge is still the one read when the instance was made.
  expect([ids('finanzas'), ids('beneficios')]).toEqual([['orvelPay_acceso'], ['orvelPay_acceso']])
  expect(categories.lists.finanzas[0]!.isNew).toBe(false)
})
