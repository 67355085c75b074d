import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {afterAbsence} from '@/platform/lifecycle'
import {remoteConfig} from '@/platform/services/remoteConfig'
import {
  appRemoteSettings,
  orvelPayRemoteSettings,
  remoteDefaults,
  setUpRemoteConfig,
  storeRemoteSettings,
  untilSettingsArrive,
  updateRemoteSettings,
} from './remoteSettings'

const live = vi.hoisted(() => ({tell: (_type: string) => {}}))
vi.mock('@/platform/services/live', () => ({
  lineRestored: 'line-restored',
  onLiveMessage(type: string, listener: () => void) {
    const {tell} = live
    live.tell = told => (told === type ? listener() : tell(told))
    return () => {}
  },
}))

const installation = {fid: 'd1', refreshToken: 'R1', authToken: {token: 'T1', expiresIn: '604800s'}}
const isForInstallation = (url: string) => url.includes('/installations')

/** Returns a `fetch` that responds as Firebase does: first with an installation, then with these values. */
const answer = (entries: Record<string, string>) => async (url: string) =>
  Response.json(isForInstallation(url) ? installation : {state: 'UPDATE', entries})

async function activate(values: Record<string, string>) {
  vi.stubGlobal('fetch', answer(values))
  remoteConfig.setDefaults(remoteDefaults)
  await remoteConfig.fetchAndActivate({force: true})
  updateRemoteSettings()
}

beforeEach(() => activate({}))
afterEach(() => void vi.useRealTimers())

test('the default values disable the enrolment, enable the coupons in the header and keep the preference chips', async () => {
  await activate({})
  expect(appRemoteSettings).toMatchObject({
    enrolmentSwitch: false,
    couponsInHeader: true,
    launcherButtons: [],
    tipAmounts: [0, 1000, 2000, 3000],
  })
  expect(orvelPayRemoteSettings.preferencesScreen).toBe('orvel_pay_pantalla_preferencias')
})

test.each([
  ['["{}"]', [0, 1000, 2000, 3000]],
  ['[500,1500]', [500, 1500]],
  ['[500,"1500"]', [0, 1000, 2000, 3000]],
  ['{}', [0, 1000, 2000, 3000]],
])('the setting %s offers the tips %j', async (propinaAtendedor, offered) => {
  await activate({propinaAtendedor})
  expect(appRemoteSettings.tipAmounts).toEqual(offered)
})

test('an unreadable value affects neither later settings nor other groups', async () => {
  await activate({
    bannerOrder: 'no list',
    lista_tiendas: '[{"cod_eds":"60001"}]',
    testeo_tipo_evaluacion: 'CATEGORIES_CASE',
    ambrel_suscripcion: '1',
    ambrel_map: 'yes',
    orvel_pay_cards_banners: '{',
    ecommerce_modal_cupon_on_off: 'true',
    app_orvel_launcherButtons: '[{"btn_full":[{"id_btn":"zez_acceso"}]}]',
    limite_max_propina: '5 mil',
    cta_cuponPromocional: '',
  })
  expect(appRemoteSettings).toMatchObject({
    storeList: [{cod_eds: '60001', cod_tienda: null}],
    ratingCase: 'defaultCase',
    evSubscriptionEntry: true,
    evOnMap: false,
    launcherButtons: [{btn_full: [{id_btn: 'zez_acceso', badget: false}]}],
    tipLimit: 3000,
    couponButtonText: '¡Lo quiero!',
  })
  expect(storeRemoteSettings.couponModal).toBe(true)
})

test.each([
  ['the line is back', () => live.tell('line-restored')],
  ['somebody needs them', () => void untilSettingsArrive()],
])('settings that could not be loaded at the start are loaded as soon as %s', async (_, happens) => {
  vi.useFakeTimers({now: Date.now() + 24 * 60 * 60 * 1000})
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
  await expect(setUpRemoteConfig()).rejects.toThrow()
  vi.stubGlobal('fetch', answer({orvel_pay_national_payments: 'true'}))
  happens()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(orvelPayRemoteSettings.nationalPayments).toBe(true)
})

test('the newer of two changes wins, whichever response comes last, also after a failed request', async () => {
  await setUpRemoteConfig()
  vi.useFakeTimers()
  const answers: ((answer: Response) => void)[] = []
  let asked = 0
  vi.stubGlobal('fetch', () => new Promise<Response>(resolve => answers.push(resolve)))
  const say = (question: number, limite_max_propina: string) =>
    answers[question]!(Response.json({entries: {limite_max_propina}}))
  const hear = async () => {
    live.tell('remote-config')
    expect(answers).toHaveLength(asked)
    await vi.advanceTimersByTimeAsync(7500)
    expect(answers).toHaveLength(++asked)
  }
  await hear()
  await hear()
  answers[1]!(new Response('', {status: 503}))
  say(0, '1000')
  await vi.advanceTimersByTimeAsync(15_000)
  expect(appRemoteSettings.tipLimit).toBe(3000)
  say(2, '2000')
  await vi.advanceTimersByTimeAsync(1)
  expect(appRemoteSettings.tipLimit).toBe(2000)
  expect(answers).toHaveLength(3)
})

test('a change that could not be loaded is requested again when the user comes back', async () => {
  await setUpRemoteConfig()
  vi.useFakeTimers()
  vi.stubGlobal('fetch', async () => new Response('', {status: 503}))
  live.tell('remote-config')
  await vi.advanceTimersByTimeAsync(7500)
  vi.stubGlobal('fetch', answer({limite_max_propina: '1000'}))
  await afterAbsence.run()
  await vi.advanceTimersByTimeAsync(1)
  expect(appRemoteSettings.tipLimit).toBe(1000)
})
