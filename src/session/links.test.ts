import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {isOpen} from '@/design/navigation'
import {forgetPerson, userDataState} from './appState'
import {DeepLinkRouter, doWeHavePendingDynamicLinks, PendingAction, redirectDynamicLink} from './links'
import {emptyUserData} from './userData'

const link = 'https://app.orvel.example/launcher_tindra'
const follow = vi.fn()

beforeEach(() => {
  DeepLinkRouter.follow = follow
  vi.mocked(isOpen).mockReturnValue(true)
  const user = emptyUserData()
  userDataState.setCurrentUserData({...user, usuario: {...user.usuario, rut: '156428175'}})
})
afterEach(() => {
  follow.mockReset()
  userDataState.forget()
  Object.assign(DeepLinkRouter, {follow: undefined, pendingLink: undefined})
})

test('a waiting link that leads home is followed once, though home asks for waiting links', async () => {
  follow.mockImplementation(() => doWeHavePendingDynamicLinks())
  DeepLinkRouter.pendingLink = link
  await doWeHavePendingDynamicLinks()
  expect(follow).toHaveBeenCalledExactlyOnceWith(link)
})

test('a link waits until somebody has signed in, and home stands', async () => {
  const user = userDataState.current
  userDataState.forget()
  await redirectDynamicLink(link)
  userDataState.setCurrentUserData(user)
  vi.mocked(isOpen).mockReturnValue(false)
  await doWeHavePendingDynamicLinks()
  expect(follow).not.toHaveBeenCalled()
  vi.mocked(isOpen).mockReturnValue(true)
  await doWeHavePendingDynamicLinks()
  expect(follow).toHaveBeenCalledOnce()
})

test('what waits for one person is not opened for the next', async () => {
  const open = vi.fn()
  DeepLinkRouter.pendingLink = link
  PendingAction.hold(open)
  await forgetPerson()
  expect(DeepLinkRouter.pendingLink).toBeUndefined()
  // This link has started the app, with a stored home whose session had ended.
  await PendingAction.run()
  expect(open).toHaveBeenCalledOnce()

  await redirectDynamicLink(link)
  await forgetPerson()
  expect(DeepLinkRouter.pendingLink).toBe(link)
})

test('a link that fails does not fail its caller', async () => {
  follow.mockRejectedValue(new Error('no'))
  await expect(redirectDynamicLink(link)).resolves.toBeUndefined()
})
