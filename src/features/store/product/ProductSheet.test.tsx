/*
 * Mounts a sheet with two mandatory lists and checks, with a simulated clock, that options stop
 * taking touches for a while after a section folds. The bar below must keep working meanwhile.
 */
import {act, fireEvent, render, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {CartLine} from '../cart/CartLine'
import {readProduct} from '../catalogue/products'
import {ProductSheet} from './ProductSheet'

// With `isReadOnly` false the rows get their `onPress` and the sheet shows its bar; both are
// needed below.
vi.mock('../StoreModule', () => ({storeModule: () => ({isReadOnly: false})}))

const option = (nombre: string) => ({codigoInterno: nombre, nombre, precio: 0})
const list = (nombre: string, ...names: string[]) => ({
  codigoInterno: nombre,
  nombre,
  minPermitted: 1,
  maxPermitted: 1,
  modificadoresObject: names.map(option),
})

/**
 * `fireEvent` dispatches a click even where `pointerEvents` is "none", so the test inspects the
 * styles of the element and its ancestors instead.
 */
const takesTouches = (element: HTMLElement | null): boolean =>
  !element || (getComputedStyle(element).pointerEvents !== 'none' && takesTouches(element.parentElement))

test('right after a section has closed, a tap chooses nothing in the next one, which has moved up', () => {
  // The clock has to be replaced before the tap starts the folding timer.
  vi.useFakeTimers()
  const lists = [list('Tamaño', 'Mediano', 'Grande'), list('Leche', 'Entera', 'Descremada')]
  const coffee = readProduct({...option('Café latte'), listaModificadoresObject: lists})
  render(<ProductSheet line={new CartLine(coffee)} label="Agregar" onDone={() => {}} onClose={() => {}} />)
  const milk = screen.getByRole('radio', {name: 'Entera'})
  fireEvent.click(screen.getByRole('radio', {name: 'Grande'}))
  expect(takesTouches(milk)).toBe(true)
  // This matches `foldingMs`: at 300 ms the first section folds and the pause begins.
  act(() => void vi.advanceTimersByTime(300))
  expect(screen.queryByRole('radio', {name: 'Grande'})).toBeNull()
  expect(takesTouches(milk)).toBe(false)
  expect(takesTouches(screen.getByRole('button', {name: /^Agregar una unidad/}))).toBe(true)
  act(() => void vi.advanceTimersByTime(500))
  expect(takesTouches(milk)).toBe(true)
})
