/*
 * Plays a user through the rating page against a fake back end that first refuses the rating and
 * then accepts it. The survey is put into the user data before the test, because the page takes
 * its grades from there when it opens.
 */
import {act, screen, waitFor} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {press, star, tick, write} from '@test/person'
import {showPage} from '@test/showPage'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import {emptyUserData} from '@/session/userData'
import {displayText} from '@/values/records'
import {openExperienceRating} from './openExperienceRating'

// A spy stands in for the way home, so the test can see whether it was taken.
vi.mock('@/session/home', () => ({leaveService: vi.fn()}))

const purchase = {codigoTx: 'tx-1', codigoEmpresa: 'TINDRA', tipoOrigen: 'TINDRA', fechaTx: 1767225600000}

/**
 * The variant is 'GENERAL' and the purchase is from 'TINDRA', so the category is found through the
 * fallback.
 */
const category = (id: number, nombre: string, opciones: string[]) => ({
  id,
  empresas: [{id, nombre, opciones, codigoEmpresa: 'GENERAL', tipoOrigen: null}],
})

// Only grade 3 lacks 'Espera', so going from 1 to 3 drops that reason and keeps 'Amabilidad'.
beforeEach(() =>
  userDataState.setCurrentUserData({
    ...emptyUserData(),
    evaluaciones: [1, 2, 3].map(nota => ({
      nota,
      descripcion: displayText(`Nota ${nota}`),
      opciones: [category(1, 'Atención', nota === 3 ? ['Amabilidad'] : ['Amabilidad', 'Espera'])],
    })),
  }),
)

afterEach(() => {
  vi.unstubAllGlobals()
  vi.clearAllMocks()
  userDataState.forget()
})

test('a payment is rated with reasons; a refusal keeps them, and only a saved rating returns home', async () => {
  let isRefused = true
  const asked = backEnd({crea: () => (isRefused ? {statusCode: '404'} : {codigoRespuesta: 1})})
  showPage()
  // `void` keeps `act` from waiting for a promise that resolves only when the page is left.
  await act(async () => void openExperienceRating(purchase))
  await star(1)
  await act(async () => (await screen.findByRole('radio', {name: 'Atención'})).click())
  await tick('Espera')
  await tick('Amabilidad')
  await write('Frio')
  // The new grade does not offer one of the reasons.
  await star(3)
  await press('Finalizar')
  await press('Entendido')
  expect(leaveService).not.toHaveBeenCalled()

  isRefused = false
  await press('Finalizar')
  await waitFor(() => expect(leaveService).toHaveBeenCalledOnce())
  // Index 1 is the second request, sent after the refusal.
  expect(asked.to('crea')[1]?.body).toMatchObject({
    nota: 3,
    opcion: ['Atención'],
    temas: ['Amabilidad'],
    comentario: 'Frio',
  })
})
