import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showConfirm} from '@/design/dialogs'
import {DeviceBloc, type DeviceData} from '@/platform/device'
import {launchURL} from '@/platform/launchURL'
import {showAppUpdateDialog} from './appUpdate'
import {userDataState} from './appState'
import {emptyUserData} from './userData'

vi.mock('@/platform/launchURL', () => ({launchURL: vi.fn()}))

const shops = {urlAppStore: 'https://apps.example/ios', urlPlayStore: 'https://apps.example/android'}

function install(versionAplicacion: string, versionMinima: string, dataEquipo_SO = 'Android') {
  DeviceBloc.deviceData = {versionAplicacion, dataEquipo_SO} as DeviceData
  const user = emptyUserData()
  userDataState.setCurrentUserData({...user, configuracion: {...user.configuracion, versionMinima, ...shops}})
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
  DeviceBloc.deviceData = undefined
  userDataState.forget()
})

test('an old version shows one invitation to update after one second', async () => {
  let close = () => {}
  vi.mocked(showConfirm).mockImplementation(() => new Promise(resolve => (close = () => resolve(undefined))))
  install('3.4.0', '3.10.0')
  expect([showAppUpdateDialog(), showAppUpdateDialog()]).toEqual([true, true])
  expect(showConfirm).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1000)
  expect(showAppUpdateDialog()).toBe(true)
  await vi.advanceTimersByTimeAsync(1000)
  expect(showConfirm).toHaveBeenCalledOnce()

  close()
  await vi.advanceTimersByTimeAsync(0)
  showAppUpdateDialog()
  await vi.advanceTimersByTimeAsync(1000)
  expect(showConfirm).toHaveBeenCalledTimes(2)
  close()
  await vi.advanceTimersByTimeAsync(0)
})

test.each([
  ['Android', shops.urlPlayStore],
  ['iOS', shops.urlAppStore],
])('on %s the button opens %s', async (system, shop) => {
  vi.mocked(showConfirm).mockResolvedValue('primary')
  install('3.4.0-beta', '3.4.0', system)
  showAppUpdateDialog()
  await vi.advanceTimersByTimeAsync(1000)
  await vi.mocked(showConfirm).mock.calls[0]![0].onPrimary?.()
  expect(launchURL).toHaveBeenCalledExactlyOnceWith(shop)
})

test('without the address of the app store no button promises to open it', async () => {
  install('3.4.0', '3.10.0')
  Object.assign(userDataState.current.configuracion, {urlPlayStore: ''})
  showAppUpdateDialog()
  await vi.advanceTimersByTimeAsync(1000)
  expect(vi.mocked(showConfirm).mock.calls[0]![0].primaryLabel).toBe('Entendido')
})

test.each([
  ['a version that is new enough', '3.4.0', 'Android'],
  ['a minimum that is not known', '', 'Android'],
  ['a browser, which updates by loading the app again,', '9.0.0', 'Web'],
])('%s shows no invitation', async (_, minimum, system) => {
  install('3.4.0', minimum, system)
  expect(showAppUpdateDialog()).toBe(false)
  await vi.advanceTimersByTimeAsync(1000)
  expect(showConfirm).not.toHaveBeenCalled()
})
