/*
 * Checks which entries `menuEntries()` lists, their badges, and the text of the loyalty programme.
 * The tests write to the real shared states, then build the list afresh, so each expectation sees
 * the state as just set.
 */
import {runInAction} from 'mobx'
import {afterEach, expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {inboxState, type InboxMessage} from '@/session/inbox/inbox'
import {appRemoteSettings} from '@/session/remoteSettings'
import {emptyUserData} from '@/session/userData'
import {menuEntries, programmeText} from './menuEntries'

// `menuEntries.ts` imports `openDeviceAdministrator` from this module, but reads it only inside an
// `open` that no test calls. An empty module is therefore enough.
vi.mock('@/features/account', () => ({}))

const find = (label: string) => menuEntries().find(entry => entry.label === label)

// The states are shared by the whole module, so a wallet, message or setting left behind would
// change the result of the next test.
afterEach(() => {
  userDataState.forget()
  inboxState.forget()
  runInAction(() => (appRemoteSettings.evSubscriptionEntry = false))
})

test.each([
  ['none', false],
  ['open', true],
  ['withoutPin', false],
] as const)('with a wallet in state %s its settings are listed: %s', (estadoBilletera, isListed) => {
  const user = emptyUserData()
  userDataState.setCurrentUserData({...user, usuario: {...user.usuario, estadoBilletera}})
  expect(!!find('Configuración Orvel Pay')).toBe(isListed)
})

test('the menu shows the number of unread notifications, and the plan only when it is offered', () => {
  expect([find('Notificaciones')?.badge, find('Suscripción Orvel Ambrel')]).toEqual([undefined, undefined])
  // Only the id and the read flag are filled in, hence the cast. Messages 1 and 3 are unread,
  // which gives the badge "2".
  const message = (idMensaje: string, leido: boolean) => ({idMensaje, content: {leido}}) as InboxMessage
  inboxState.setInboxMessages({estado: [], buzon: [message('1', false), message('2', true), message('3', false)]})
  runInAction(() => (appRemoteSettings.evSubscriptionEntry = true))
  expect(find('Notificaciones')?.badge?.text).toBe('2')
  expect(find('Suscripción Orvel Ambrel')?.badge?.text).toBe('Nuevo')
})

// The description is "Millas" in each row, so the rows show which codes use it and which replace
// it with a fixed text.
test.each([
  [0, 'Sin beneficios'],
  [1, 'Millas'],
  [2, 'Sin beneficios'],
  [4, 'Socio Conductor'],
  [5, 'Millas'],
  [6, 'Sin beneficios'],
  [undefined, ''],
])('programme %s reads "%s"', (CodigoTipoFidelidad, text) => {
  const programme = {NivelFidelidad: 0, ValorFidelidad: '', DescripcionTipoFidelidad: 'Millas'}
  expect(programmeText({...programme, CodigoTipoFidelidad})).toBe(text)
})
