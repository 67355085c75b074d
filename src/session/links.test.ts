/*
 * Checks when a link is followed, kept or dropped. `follow` is a mock that records the links that
 * get through, and `isOpen` decides whether home counts as open. A link that can't be followed yet
 * is kept in `DeepLinkRouter.pendingLink`, and `doWeHavePendingDynamicLinks` tries it again.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {isOpen} from '@/design/navigation'
import {forgetPerson, userDataState} from './appState'
import {DeepLinkRouter, doWeHavePendingDynamicLinks, PendingAction, redirectDynamicLink} from './links'
import {emptyUserData} from './userData'

const link = 'https://app.orvel.example/launcher_tindra'
const follow = vi.fn()

// By default a user is signed in and home is open, so a link is followed at once unless a test
// changes one of these.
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

test('a waiting link that opens home is followed once, though home follows waiting links', async () => {
  // Calls back as home does. If the waiting link were cleared only after following it, this would
  // recurse without end.
  follow.mockImplementation(() => doWeHavePendingDynamicLinks())
  DeepLinkRouter.pendingLink = link
  await doWeHavePendingDynamicLinks()
  expect(follow).toHaveBeenCalledExactlyOnceWith(link)
})

test('a link waits until the user has signed in and home is open', async () => {
  const user = userDataState.current
  userDataState.forget()
  await redirectDynamicLink(link)
  userDataState.setCurrentUserData(user)
  vi.mocked(isOpen).mockReturnValue(false)
  // Now only the closed home holds the link back, so this attempt has to keep it again for the
  // next one.
  await doWeHavePendingDynamicLinks()
  expect(follow).not.toHaveBeenCalled()
  vi.mocked(isOpen).mockReturnValue(true)
  await doWeHavePendingDynamicLinks()
  expect(follow).toHaveBeenCalledOnce()
})

test('a link to home is followed while home is open, and never waits for it', async () => {
  const home = 'https://app.orvel.example/home'
  await redirectDynamicLink(home)
  vi.mocked(isOpen).mockReturnValue(false)
  // Dropped rather than kept, so the later call finds nothing and the total stays at one.
  await redirectDynamicLink(home)
  vi.mocked(isOpen).mockReturnValue(true)
  await doWeHavePendingDynamicLinks()
  expect(follow).toHaveBeenCalledExactlyOnceWith(home)
})

test('a waiting link is deleted with the session of its user, but not a link that has started the app', async () => {
  const open = vi.fn()
  DeepLinkRouter.pendingLink = link
  PendingAction.hold(open)
  await forgetPerson()
  expect(DeepLinkRouter.pendingLink).toBeUndefined()
  // `PendingAction` contains the link that started the app, which stays for the user who signs in next.
  await PendingAction.run()
  expect(open).toHaveBeenCalledOnce()

  // Nobody is signed in any more, so this link waits, and leaving again without a user must not
  // delete it.
  await redirectDynamicLink(link)
  await forgetPerson()
  expect(DeepLinkRouter.pendingLink).toBe(link)
})

test('an error of a link does not reach its caller', async () => {
  follow.mockRejectedValue(new Error('no'))
  await expect(redirectDynamicLink(link)).resolves.toBeUndefined()
})
