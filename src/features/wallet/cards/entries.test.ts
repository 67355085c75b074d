import {beforeEach, expect, test, vi} from 'vitest'
import {openRoute} from '@/design/navigation'
import {showCardErrorDialog} from './cardDialogs'
import {openDigitalCard, openPhysicalCard, openPhysicalCardPinChange} from './entries'

const store = vi.hoisted(() => ({home: {}, personalAccount: {cuentaId: '7', tarjetas: undefined as unknown}}))
vi.mock('../WalletStore', () => ({wallet: () => store}))
vi.mock('@/features/pin', () => ({}))
vi.mock('@/features/webview', () => ({}))
vi.mock('@/design/loading/fetchOnPage', () => ({fetchOnPage: async () => ({answer: {}})}))
vi.mock('./cardDialogs', () => ({showCardErrorDialog: vi.fn()}))
vi.mock('./digital/CardActivation', () => ({}))
vi.mock('./physical/CardAssignment', () => ({}))

beforeEach(() => void vi.clearAllMocks())

test.each([openDigitalCard, openPhysicalCard, openPhysicalCardPinChange])(
  '%o offers a new card to a user without one, and not when the wallet has left out their cards or one of them',
  async open => {
    for (const unknown of [undefined, [undefined]]) {
      store.personalAccount.tarjetas = unknown
      await open()
    }
    expect(showCardErrorDialog).toHaveBeenCalledTimes(2)
    expect(openRoute).not.toHaveBeenCalled()
    store.personalAccount.tarjetas = []
    await open()
    expect(openRoute).toHaveBeenCalledOnce()
  },
)
