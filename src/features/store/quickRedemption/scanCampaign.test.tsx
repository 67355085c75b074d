/*
 * Checks when the scanner may take the same barcode again. The first case lists the SKUs 1, 1 and
 * 2, three entries with two distinct values, so `repeats` is true; in the second each SKU occurs
 * once.
 */
import {expect, test, vi} from 'vitest'
import {scanCode} from '@/features/scanner'
import type {StoreCampaign} from './campaign'
import {openQuickRedeemScanner} from './scanCampaign'

vi.mock('@/features/scanner', () => ({scanCode: vi.fn()}))

test.each([
  ['two of the same product offers it again while it stays before the camera', [['1'], ['1', '2']], true],
  ['two different products waits for the other one', [['1'], ['2']], false],
])('a promotion for %s', async (_, productos, repeats) => {
  await openQuickRedeemScanner({codigoPromocion: 'P1', productos} as StoreCampaign)
  expect(scanCode).toHaveBeenLastCalledWith(expect.objectContaining({repeats}))
})
