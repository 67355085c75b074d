import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {isOpen} from '@/design/navigation'
import {askOperation} from '@/network/operation'
import {DeviceBloc} from '@/platform/device'
import type {messaging} from '@/platform/services/messaging'
import type {LocalNotification, PushMessage} from '@/platform/services/pushMessage'
import {userDataState} from '@/session/appState'
import {DeepLinkRouter} from '@/session/links'
import {emptyUserData} from '@/session/userData'
import {fetchUserRecord} from '@/session/userRecord'
import {setUpPush, updateMessageOnReadOnInitApp} from './push'

vi.mock('@/network/operation', () => ({askOperation: vi.fn(async () => ({kind: 'lost'})), done: () => true}))
vi.mock('@/session/home', () => ({hasReachedHome: () => false}))
vi.mock('@/session/userRecord', () => ({fetchUserRecord: vi.fn()}))

/** A fake platform: records what it should show, and delivers messages. */
function phone() {
  const shown: LocalNotification[] = []
  const hear: {
    message?: (message: PushMessage) => void
    opened?: (message: PushMessage) => void
    selected?: (payload: string) => void
  } = {}
  const platform: typeof messaging = {
    askPermission: async () => 'denied',
    readToken: () => Promise.reject(new Error('no service')),
    onTokenRefresh: () => {},
    onMessage: listener => void (hear.message = listener),
    onMessageOpened: listener => void (hear.opened = listener),
    onNotificationSelected: async listener => void (hear.selected = listener),
    showNotification: async notification => void shown.push(notification),
    takeNotificationsAway: async () => {},
  }
  return {shown, hear, platform}
}

const url = 'https://app.orvel.example/cupones'
const follow = vi.fn()
const marks = () => vi.mocked(askOperation).mock.calls.flatMap(([, name, body]) => (name === 'ACTUALIZA' ? [body] : []))

beforeEach(() => {
  DeepLinkRouter.follow = follow
  vi.mocked(isOpen).mockReturnValue(true)
  const user = emptyUserData()
  userDataState.setCurrentUserData({...user, usuario: {...user.usuario, rut: '156428175'}})
})
afterEach(() => {
  vi.clearAllMocks()
  userDataState.forget()
  Object.assign(DeepLinkRouter, {follow: undefined, pendingLink: undefined})
  DeviceBloc.pushToken = 'no_push_notification_token'
})

test('a push is shown while the app is open, and a tap marks it as read and follows its link', async () => {
  const {shown, hear, platform} = phone()
  await setUpPush(platform)
  hear.message!({notification: {body: 'Un café de regalo'}, data: {idMensaje: 'aviso-1', url}})
  await vi.waitFor(() => expect(shown).toMatchObject([{title: 'Notificación Dravi', body: 'Un café de regalo'}]))
  expect(marks()).toEqual([])

  hear.selected!(shown[0]!.payload)
  await vi.waitFor(() => expect(follow).toHaveBeenCalledExactlyOnceWith(url))
  expect(marks()).toEqual([{idMensaje: 'aviso-1', tipo: 'PUSH'}])
})

test('a push without text is not shown, and loads the inbox with three attempts at most', async () => {
  const {shown, hear, platform} = phone()
  await setUpPush(platform)
  hear.message!({data: {comando: 'home_home_recargarMensajeria'}})
  await vi.waitFor(() => expect(askOperation).toHaveBeenCalledTimes(3))
  await new Promise(resolve => setTimeout(resolve, 20))
  expect(vi.mocked(askOperation).mock.calls.map(([, operation]) => operation)).toEqual(Array(3).fill('CONSULTA'))
  expect(shown).toEqual([])
})

test('the end of a self-service refuelling updates the litres of the month, also without opening its receipt', async () => {
  const {hear, platform} = phone()
  await setUpPush(platform)
  hear.message!({data: {url}})
  hear.message!({data: {url: 'https://app.orvel.example/cashback_qemix?id=S1'}})
  await vi.waitFor(() => expect(fetchUserRecord).toHaveBeenCalledOnce())
})

test('a push that was opened from the background is only marked as read when it has a link', async () => {
  const {hear, platform} = phone()
  await setUpPush(platform)
  hear.opened!({data: {idMensaje: 'aviso-1'}})
  hear.opened!({data: {idMensaje: 'aviso-2', url}})
  await vi.waitFor(() => expect(marks()).toMatchObject([{idMensaje: 'aviso-2'}]))
  expect(follow).toHaveBeenCalledExactlyOnceWith(url)
})

test('a push to a phone without a user does not load the inbox', async () => {
  userDataState.forget()
  const {shown, hear, platform} = phone()
  await setUpPush(platform)
  hear.message!({
    notification: {title: 'Mira lo nuevo'},
    data: {idMensaje: 'aviso-1', url, comando: 'home_home_recargarMensajeria'},
  })
  await vi.waitFor(() => expect(shown).toHaveLength(1))
  hear.selected!(shown[0]!.payload)
  await vi.waitFor(() => expect(DeepLinkRouter.pendingLink).toBe(url))
  expect(marks()).toEqual([])
})

test('the link of the push that has started the app waits for home', () => {
  updateMessageOnReadOnInitApp({data: {idMensaje: 'aviso-1', url}})
  expect(marks()).toHaveLength(1)
  expect(follow).not.toHaveBeenCalled()
  expect(DeepLinkRouter.pendingLink).toBe(url)
})
