import {runInAction} from 'mobx'
import {expect, test, vi} from 'vitest'
import {replaceRoute} from '@/design/navigation'
import {dropUser} from '@/session/perUser'
import {firstFunding, leaveTopUp} from './firstFunding'
import type {WalletHomeInfo} from './walletData'
import {wallet} from './WalletStore'

vi.mock('@/features/pin', () => ({getSavedPinOrRequest: () => new Promise(() => {})}))

test.each([
  ['is zero', true, () => {}],
  ['was zero, and is being loaded', false, () => void wallet().homeData.load()],
  ['was zero, and could not be loaded', false, () => wallet().homeData.outdate()],
])('leaving a first top-up invites to it once more if the balance %s: %s', (_, isInvited, reload) => {
  dropUser()
  vi.mocked(replaceRoute).mockClear()
  runInAction(() => (firstFunding().isOffered = true))
  wallet().homeData.set({cuentas: [{tipoCuenta: 'natural', cuentaSaldo: 0}]} as WalletHomeInfo)
  reload()
  leaveTopUp()
  expect(replaceRoute).toHaveBeenCalledTimes(isInvited ? 1 : 0)
})
