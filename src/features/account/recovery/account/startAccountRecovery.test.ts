import {runInAction} from 'mobx'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {sendSignedPost} from '../../../../network/signedPost'
import {appRemoteSettings} from '../../../../session/remoteSettings'
import {accountRecovery} from './AccountRecoveryController'
import {openEmailChoice, openLinkedEmail, startAccountRecovery} from './startAccountRecovery'

vi.mock('../../../../network/signedPost', () => ({sendSignedPost: vi.fn()}))
vi.mock('../../../../session/home', () => ({signOutLocally: vi.fn()}))
vi.mock('./recoveryMessage', () => ({showRecoveryMessage: vi.fn()}))

const post = vi.mocked(sendSignedPost)
const switchOn = (value: number) => runInAction(() => (appRemoteSettings.accountRecovery = value))

beforeEach(() => {
  switchOn(1)
  post.mockResolvedValue({hasError: true, statusCode: -1, strResponse: '', jsonResponse: {}})
})
afterEach(() => {
  switchOn(0)
  accountRecovery().dispose()
  post.mockReset()
})

const account = {ownerName: 'Ana', linkedEmail: 'an***@correo.cl', newEmail: 'ana@nuevo.cl'}

test.each([
  ['the new e-mail at first', () => {}, {cambiaMail: true, mail: 'ana@nuevo.cl'}],
  ['the one of the account when it is chosen', () => accountRecovery().chooseLinkedEmail(), {cambiaMail: false}],
])('the code goes to %s, whatever was shown before', async (_, choose, body) => {
  openLinkedEmail('otro@correo.cl', 'Otro')
  openEmailChoice(account)
  choose()
  await startAccountRecovery()
  expect(post).toHaveBeenCalledExactlyOnceWith('recuperacion/iniciar', body, undefined)
})

test('nothing is sent while the recovery is switched off', async () => {
  switchOn(0)
  openEmailChoice(account)
  await startAccountRecovery()
  expect(post).not.toHaveBeenCalled()
})
