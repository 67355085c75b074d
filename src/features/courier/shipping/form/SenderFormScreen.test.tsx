import {cleanup, fireEvent, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {userDataState} from '@/session/appState'
import {readUserData} from '@/session/userData'
import type {Bag} from '../quotesApi'
import {shipmentDraft} from '../ShipmentDraft'
import {SenderFormScreen} from './SenderFormScreen'

vi.mock('@/platform/analytics')

afterEach(() => {
  cleanup()
  userDataState.forget()
})

test('senders can type a phone number that their account lacks, but not change its other data', async () => {
  const usuario = {rut: '156428175', estadoBilletera: 0, nombre: 'Ana', mail: 'Ana@correo.cl', telefono: 0}
  userDataState.setCurrentUserData(readUserData({usuario}))
  shipmentDraft.begin().takeBag({size: 'S', sizeLabel: 'S'} as Bag)
  showPage(<SenderFormScreen />)
  const goOn = await screen.findByRole<HTMLButtonElement>('button', {name: 'Continuar'})
  expect(goOn.disabled).toBe(true)
  expect(screen.getByLabelText('Correo')).toHaveProperty('readOnly', true)

  const phone = screen.getByLabelText('Teléfono')
  fireEvent.change(phone, {target: {value: '562212345678'}})
  expect(shipmentDraft().sender.phone).toBe('')
  fireEvent.change(phone, {target: {value: '9 1111 1111'}})
  expect(shipmentDraft().sender.phone).toBe('56911111111')
  expect(goOn.disabled).toBe(false)
})
