/*
 * Checks what home shows for given data: which banners and promotions in which order, the header
 * texts and the summary cards. The banner and promotion cases pass their order as an argument, so
 * no remote settings need to be prepared.
 */
import {expect, test} from 'vitest'
import type {Banner, LoyaltyCard, Promotion} from '@/session/userData'
import {displayText} from '@/values/records'
import {initialsOf} from '@/values/words'
import {selectHomeBanners} from './banners/homeBanners'
import {orderHomePromotions} from './homePromotions'
import {couponsText, pointsText} from './homeTexts'
import {summaryCards} from './summaryTexts'

/**
 * Makes one banner of each character, with nothing but an id.
 */
const banners = (ids: string) => ids.split('').map(id => ({id}) as Banner)

test.each([
  ['abc', ['b', 'a', 'b'], 'ba'],
  ['abc', ['x'], 'abc'],
  ['abcdefg', [], 'abcde'],
  ['abcdefg', ['g', 'f', 'e', 'd', 'c', 'b', 'a'], 'gfedc'],
  ['', ['a'], ''],
])('of the banners %s, ordered as %j, home shows %s', (known, order, shown) => {
  // For 'abc' ordered as b, a, b, the second b is dropped and c, which is not named, stays hidden:
  // 'ba'.
  expect(selectHomeBanners(banners(known), order)).toEqual(banners(shown))
})

test('the configured order hides promotions that it does not name, unless it names none; each appears once', () => {
  // The id comes from the character code, so both promotions 'A' have id 65 and count as
  // repetitions.
  const promotions = ['A', 'B', 'C', 'A'].map(
    codigoPromocion => ({codigoPromocion, IdPromocion: codigoPromocion.charCodeAt(0)}) as Promotion,
  )
  const codes = (order: string[]) => orderHomePromotions(promotions, order).map(({codigoPromocion}) => codigoPromocion)
  // The order finds C, A, A, C; removing repeated ids leaves C, A.
  expect(codes(['C', 'X', 'A', 'C'])).toEqual(['C', 'A'])
  expect(codes(['X'])).toEqual(['A', 'B', 'C'])
})

test('the header shows coupons, points and initials', () => {
  expect([0, 1, 2].map(couponsText)).toEqual(['0 cupones disponibles', '1 cupón disponible', '2 cupones disponibles'])
  expect(pointsText(1234567)).toBe('1.234.567 puntos Brio')
  expect(initialsOf('ana', '')).toBe('A')
})

const entry = (rubro: string, fields: Partial<LoyaltyCard>): LoyaltyCard => ({
  rubro,
  nombre: displayText('Combustible'),
  nombre1: displayText('Gastado'),
  cant1: 45990,
  nombre2: displayText('Cargado'),
  cant2: 30.6,
  ...fields,
})

test('the titles name the month for purchases and placeholders, but not for points', () => {
  const [fuel, points, store] = summaryCards(
    [
      entry('ORVELCOMBUSTIBLE', {}),
      entry('PUNTOSORVEL', {nombre: displayText('Puntos'), cant1: 1500}),
      entry('TINDRA', {cant2: 4}),
    ],
    'marzo',
  )
  // The amount 30.6 is rounded to 31 litres.
  expect(fuel).toMatchObject({
    title: 'Combustible marzo',
    first: {figure: '$45.990'},
    second: {figure: '31', unit: ' lts'},
  })
  // toEqual also rules out a second figure, although the entry has cant2.
  expect(points).toEqual({
    title: 'Puntos',
    logo: 'lib/assets/puntosorvel.png',
    first: {figure: '1500', label: 'Gastado'},
  })
  expect(store!.second).toEqual({figure: '4', label: 'Cargado'})
  // Without entries, four placeholders appear.
  expect(summaryCards([], 'marzo').map(({title}) => title)).toEqual([
    'General Marzo',
    'Combustible Marzo',
    'Tindra Marzo',
    'Ambrel Marzo',
  ])
})
