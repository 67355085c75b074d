/*
 * Shows the page twice per case, first with one readable method and then with an unreadable one
 * added, and compares whether the notice about the missing wallet or card appears.
 */
import {cleanup, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {showPage} from '@test/showPage'
import {userDataState} from '@/session/appState'
import {CardListScreen} from './CardListScreen'

vi.mock('@/features/wallet', () => ({}))

afterEach(() => userDataState.forget())

const visa = {CodigoFormaPago: 'v', TipoFormaPago: 'ONECLICK', descripcion_3: 'Visa'}
const wallet = {CodigoFormaPago: 'w', TipoFormaPago: 'BILLETERA'}

test.each([
  ['a wallet', visa, 'Actívala aquí'],
  ['a card', wallet, 'No tienes tarjetas'],
])('the page only says that %s is missing when all methods could be read', async (_, method, text) => {
  const shownFor = async (...formasDePago: object[]) => {
    backEnd({formadepago: () => ({formasDePago})})
    showPage(<CardListScreen />)
    await screen.findByText('Tus tarjetas')
    const isShown = !!screen.queryByText(text)
    // Removes the first page, whose text the second search would otherwise find.
    cleanup()
    return isShown
  }
  // The empty object can't be read as a method, so it might be the very one that seems to be
  // missing.
  expect([await shownFor(method), await shownFor(method, {})]).toEqual([true, false])
})
