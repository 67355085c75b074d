/*
 * Runs `enrolCard` with a bank's page that ends at once as `added`, starting from a session that
 * has no known list of payment methods.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {userDataState} from '@/session/appState'
import {enrolCard} from './enrol'

vi.mock('@/design/questions', () => ({ask: () => ({answered: Promise.resolve('added')})}))
vi.mock('./EnrolmentPage', () => ({}))

afterEach(() => {
  vi.unstubAllGlobals()
  userDataState.forget()
})

const card = (code: string) => ({
  CodigoFormaPago: code,
  TipoFormaPago: 'ONECLICK',
  descripcion_1: 'Visa',
  descripcion_2: '6623',
  descripcion_3: '',
  favorita: '',
})

test('an earlier card that the app did not know yet is not taken for the new one', async () => {
  const cards = [card('earlier')]
  backEnd({
    formadepago({body}) {
      if (body?.tipoFormaPago) return {transbankUrl: 'https://bank.example/add'}
      // Copied before the push, so the first request for the list returns `earlier` alone and the
      // next one returns `new` as well.
      const known = [...cards]
      cards.push(card('new'))
      return {formasDePago: known}
    },
  })
  expect(await enrolCard()).toMatchObject({code: 'new'})
})
