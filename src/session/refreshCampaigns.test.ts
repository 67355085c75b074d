import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {userDataState} from './appState'
import {refreshCampaigns} from './refreshCampaigns'
import type {Coupon} from './userData'

afterEach(() => {
  vi.unstubAllGlobals()
  userDataState.forget()
})

test.each([
  ['no coupons', {cupones: []}, 0, true],
  ['no list of coupons', {}, 1, false],
  ['coupons that cannot be read', {cupones: [{cuponId: 'C2'}]}, 1, false],
])('after an answer with %s', async (_, answer, left, isLoaded) => {
  userDataState.setCampaigns({cupones: [{cuponId: 'C1'} as Coupon], promociones: []})
  backEnd({fidelidadconsulta: () => ({promociones: [], ...answer})})
  expect(await refreshCampaigns('cupones')).toBe(isLoaded)
  expect(userDataState.current.cupones).toHaveLength(left)
  expect(await refreshCampaigns('promociones')).toBe(true)
})
