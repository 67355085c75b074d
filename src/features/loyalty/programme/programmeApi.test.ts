/*
 * Checks what counts as proof that a programme was changed, and how the user's record behaves
 * after the change. `makeChange` is replaced by a mock that answers 'OK', so no request is sent
 * and the proof function passed to it can be called directly with made-up records.
 */
import {expect, test, vi} from 'vitest'
import {makeChange} from '@/network/change'
import {userDataState} from '@/session/appState'
import {nextSequenceNumber} from '@/session/sequenceNumber'
import {readUserData} from '@/session/userData'
import {updateLoyaltyProgramme} from './programmeApi'

vi.mock('@/network/change', () => ({makeChange: vi.fn(async () => ({kind: 'answer', data: 'OK'}))}))

test.each([
  ['the chosen programme proves the change', {CodigoTipoFidelidad: 5}, 'OK'],
  ['another one proves that it was not made', {CodigoTipoFidelidad: 1}, false],
  ['a record without a programme proves nothing', undefined, undefined],
])('%s', async (_, fidelidadAsociada, shown) => {
  await updateLoyaltyProgramme(5)
  // `calls[0]` is the update itself; after 'OK', recording the partner service makes a further
  // call.
  const proof = vi.mocked(makeChange).mock.calls[0]![1]
  const user = readUserData({usuario: {rut: '156428175', estadoBilletera: 0}, fidelidadAsociada})
  expect(typeof proof === 'object' && proof.shows(user as never)).toBe(shown)
})

test('a new programme counts at once, though the record with its name may arrive later', async () => {
  // Taken before the change, so both records below count as asked for earlier. The one with code 5
  // must not undo code 1, while the one with code 1 may still add the name.
  const askedAt = nextSequenceNumber()
  await updateLoyaltyProgramme(1)
  const membership = () => userDataState.current.fidelidadAsociada
  const arrive = (CodigoTipoFidelidad: number, DescripcionTipoFidelidad: string) =>
    userDataState.takeAnswer(
      readUserData({
        usuario: {rut: '156428175', estadoBilletera: 0},
        fidelidadAsociada: {CodigoTipoFidelidad, DescripcionTipoFidelidad},
      }),
      askedAt,
    )
  arrive(5, 'Brio Orvel')
  expect(membership()).toMatchObject({CodigoTipoFidelidad: 1, DescripcionTipoFidelidad: ''})
  arrive(1, 'Millas')
  expect(membership()).toMatchObject({CodigoTipoFidelidad: 1, DescripcionTipoFidelidad: 'Millas'})
})
