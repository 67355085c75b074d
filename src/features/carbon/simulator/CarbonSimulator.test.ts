/*
 * Tests the fuel simulator without a screen: a full calculation, then the handling of amounts that
 * are too long or too low. The price per litre for the client comes from the user data set before
 * each test, and fake timers carry the simulator through its pause.
 */
import {runInAction} from 'mobx'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {emptyUserData} from '@/session/userData'
import {formatEquivalenceQuantity} from '../equivalences'
import {CarbonSimulator} from './CarbonSimulator'

const data = emptyUserData()
data.configuracion.conversionHuellaCarbono = [
  {idProducto: '4', cliente: 16, orvel: 16, kgxLtr: 2.76, acreditacionAutomatica: 1},
]

beforeEach(() => {
  vi.useFakeTimers()
  runInAction(() => userDataState.setCurrentUserData(data))
})
// The user data is shared state, so the empty data is put back.
afterEach(() => {
  vi.useRealTimers()
  userDataState.setCurrentUserData(emptyUserData())
})

test('a purchase of 1.000 pesos of gasoline', async () => {
  const simulator = new CarbonSimulator()
  // The amount comes first because choosing a fuel starts the calculation, which does nothing
  // without an amount.
  simulator.typeAmount('1000')
  simulator.chooseFuel('Gasolina 93')
  // The share stays 0 until the simulator's pause of 1000 ms is over; the 1300 below goes past it.
  expect(simulator.clientShare).toBe(0)
  await vi.advanceTimersByTimeAsync(1300)
  // 1000 pesos at 1350 a litre buy 0.741 litres. At 16 pesos a litre the client pays 11.85, shown
  // as 12, and at 2.76 kg a litre the emissions are 2.04 kg.
  expect([simulator.clientShare, simulator.clientShare * 2, simulator.kilograms].map(Math.round)).toEqual([12, 24, 2])
  const quantities = simulator.result!.map(({unit, factor}) =>
    formatEquivalenceQuantity(unit, simulator.kilograms * factor),
  )
  expect(quantities).toEqual(['17', '0', '0,1'])
})

test('an amount is grouped, cut to six digits, and refused below 1.000 pesos', () => {
  const simulator = new CarbonSimulator()
  simulator.typeAmount('1234567')
  expect(simulator.amount).toBe('123.456')
  // Typing 500 raises no error by itself; choosing a fuel does. The error then goes away both for
  // a sufficient amount and for an emptied field.
  for (const corrected of ['5000', '']) {
    simulator.typeAmount('500')
    simulator.chooseFuel('Diésel')
    expect(simulator.amountError).toBe('El monto debe ser mayor o igual a $1.000')
    simulator.typeAmount(corrected)
    expect(simulator.amountError).toBeUndefined()
  }
  // An amount that is too low stops the simulation before it starts, so there is neither a result
  // nor a calculation under way.
  expect(simulator.hasCalculated).toBe(false)
})
