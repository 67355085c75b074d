import {act, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {wallet} from '../WalletStore'
import {MovementHistoryScreen} from './MovementHistoryScreen'

vi.mock('@/features/pin', () => ({getSavedPinOrRequest: async () => ({pinStatus: 'cancel'})}))

test('the chosen filter stays marked when the wallet’s data is loaded again', () => {
  const filter = {idFiltro: 3, descripcionFiltro: 'Retiros', detalle: []}
  const load = () =>
    wallet().homeData.set({cuentas: [], configuracion: {filtrosHistorialTransacciones: [{...filter}]}} as never)
  load()
  showPage(<MovementHistoryScreen route={{}} />)
  act(() => screen.getByRole('radio', {name: 'Retiros'}).click())
  act(load)
  expect(screen.getByRole('radio', {checked: true}).textContent).toBe('Retiros')
})
