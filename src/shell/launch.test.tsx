import '@test/mocks'
import {expect, test, vi} from 'vitest'
import {showUnexpectedError} from '@/design/dialogs'
import {currentPageName} from '@/design/navigation'
import {openPhoneSignIn} from '@/features/account'
import {identifyDevice} from '@/session/keys/registerDevice'
import {launch} from './launch'

vi.mock('@/features/account', () => ({openPhoneSignIn: vi.fn()}))
vi.mock('@/session/keys/registerDevice', () => ({
  identifyDevice: vi.fn(),
  registerDevice: async () => 'signIn',
}))

test('a start that fails shows a message and is repeated', async () => {
  vi.mocked(currentPageName).mockReturnValue('/')
  vi.mocked(identifyDevice).mockRejectedValueOnce(new Error('The script could not be loaded'))
  launch()
  await vi.waitFor(() => expect(openPhoneSignIn).toHaveBeenCalled())
  expect(showUnexpectedError).toHaveBeenCalledOnce()
  expect(identifyDevice).toHaveBeenCalledTimes(2)
})
