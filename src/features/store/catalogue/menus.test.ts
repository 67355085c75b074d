/*
 * Checks when a menu counts as open and how its hours are put into words, with menus that have
 * hours on Mondays only.
 */
import {expect, test, vi} from 'vitest'
import {isMenuOpen, menuAvailabilityText, readMenu} from './menus'

vi.mock('@/platform/log', () => ({log: {error: vi.fn()}}))

/**
 * This date is a Monday. Without a zone the time is local, as are the getters in isMenuOpen.
 */
const monday = (time: string) => new Date(`2026-03-02T${time}`)
const menu = (...hours: [string, string][]) =>
  readMenu({
    codigoInterno: 'M1',
    nombre: '',
    categorias: [],
    ...Object.fromEntries(
      ['Lunes', 'Martes', 'Miercoles', 'Jueves', 'Viernes', 'Sabado', 'Domingo'].map(day => [
        `disponibilidad${day}`,
        [],
      ]),
    ),
    disponibilidadLunes: hours.map(([inicio, fin]) => ({inicio, fin})),
  })

test.each([
  ['08:00', false],
  ['08:01', true],
  ['11:59', true],
  ['12:00', false],
])('a menu from 8 to 12 is open at %s: %s', (time, isOpen) => {
  expect(isMenuOpen(menu(['8:00', '12:00']), monday(time))).toBe(isOpen)
})

test('hours over midnight and unreadable hours never open a menu', () => {
  // 23:00 is minute 1380: after 1320, but not before 120.
  expect(isMenuOpen(menu(['22:00', '02:00']), monday('23:00'))).toBe(false)
  expect(isMenuOpen(menu(['ocho', '12:00']), monday('09:00'))).toBe(false)
})

test('the text shows the first hours of the day', () => {
  // The hour is rounded down, so 18:30 gives 6pm.
  expect(menuAvailabilityText(menu(['18:30', '22:00'], ['23:00', '23:30']), monday('19:00'))).toBe('6pm-10pm')
  expect(menuAvailabilityText(menu(), monday('19:00'))).toBeUndefined()
})
