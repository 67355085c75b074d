import {expect, test, vi} from 'vitest'
import {makeChange} from '@/network/change'
import {readUserData} from '@/session/userData'
import {updateLoyaltyProgramme} from './programmeApi'

vi.mock('@/network/change', () => ({makeChange: vi.fn(async () => ({kind: 'answer', data: 'OK'}))}))

test.each([
  ['the chosen programme proves the change', {CodigoTipoFidelidad: 5}, 'OK'],
  ['another one proves that it was not made', {CodigoTipoFidelidad: 1}, false],
  ['a record without a programme proves nothing', undefined, undefined],
])('%s', async (_, fidelidadAsociada, shown) => {
  await updateLoyaltyProgramme(5)
  const proof = vi.mocked(makeChange).mock.calls[0]![1]
  const user = readUserData({usuario: {rut: '156428175', estadoBilletera: 0}, fidelidadAsociada})
  expect(typeof proof === 'object' && proof.shows(user as never)).toBe(shown)
})
