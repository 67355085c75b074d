import {runInAction} from 'mobx'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {appRemoteSettings, untilSettingsArrive} from '@/session/remoteSettings'
import {backEnd} from '@test/backEnd'
import {accountRecovery} from './AccountRecoveryController'
import {showRecoveryMessage} from './recoveryMessage'
import {openEmailChoice, openLinkedEmail, startAccountRecovery} from './startAccountRecovery'

vi.mock('@/session/home', () => ({signOutLocally: vi.fn()}))
vi.mock('@/session/remoteSettings', async original => ({
  ...(await original<typeof import('@/session/remoteSettings')>()),
  untilSettingsArrive: vi.fn(),
}))
vi.mock('./recoveryMessage', () => ({showRecoveryMessage: vi.fn()}))

const switchOn = (value: number) => runInAction(() => (appRemoteSettings.accountRecovery = value))

let asked: ReturnType<typeof backEnd>

beforeEach(() => {
  switchOn(1)
  asked = backEnd({iniciar: () => ({codigoRespuesta: 4})})
})
afterEach(() => {
  switchOn(0)
  accountRecovery().dispose()
  vi.unstubAllGlobals()
})

const account = {ownerName: 'Ana', linkedEmail: 'an***@correo.cl', newEmail: 'ana@nuevo.cl'}

test.each([
  ['the new e-mail at first', () => {}, {cambiaMail: true, mail: 'ana@nuevo.cl'}],
  ['the one of the account when it is chosen', () => accountRecovery().chooseLinkedEmail(), {cambiaMail: false}],
])('the code is sent to %s, whatever was shown before', async (_, choose, body) => {
  openLinkedEmail('otro@correo.cl', 'Otro')
  openEmailChoice(account)
  choose()
  await startAccountRecovery()
  expect(asked.to('iniciar').map(question => question.body)).toEqual([body])
})

test.each([
  [true, 'debes llamar a nuestros ejecutivos'],
  [false, 'compruebe su conexión a internet'],
])('no code is sent while the recovery is disabled; settings have arrived: %s', async (isKnown, told) => {
  switchOn(0)
  vi.mocked(untilSettingsArrive).mockResolvedValue(isKnown)
  openEmailChoice(account)
  await startAccountRecovery()
  expect(asked.to('iniciar')).toEqual([])
  const message: unknown = expect.stringContaining(told)
  expect(isKnown ? showRecoveryMessage : showAlert).toHaveBeenLastCalledWith(expect.objectContaining({message}))
})
