/*
 * Checks promotionPlace against a fixed clock, so that no result depends on the day of the run.
 * Each row of the table changes a few fields of one base promotion and names the expected place,
 * or undefined where nothing may be shown.
 */
import {expect, test} from 'vitest'
import type {ZezPromotion} from '../zezRecords'
import {promotionPlace} from './promotionPlace'

const now = 1_800_000_000
const hours = (count: number) => count * 3600

/**
 * Both ends lie 25 hours away, one hour outside the excluded first and last day. The rows with 23
 * hours fall inside it. The kind 'ambos' contains neither 'ra' nor 'alt'.
 */
const promotion = {
  promocionActiva: true,
  tipoRecargaPromocion: 'ambos',
  primeraRecarga: false,
  fechaInicioPromocion: now - hours(25),
  fechaFinalPromocion: now + hours(25),
} as ZezPromotion

const first = {primeraRecarga: true}

test.each<[string, Partial<ZezPromotion>, boolean, string | undefined]>([
  ['for who tops up already: at home', {}, true, 'inHome'],
  ['for who does not yet: where the amount is chosen', {}, false, 'inChargeBooth'],
  ['switched off', {promocionActiva: false}, true, undefined],
  ['on its first day', {fechaInicioPromocion: now - hours(23)}, true, undefined],
  ['on its last day', {fechaFinalPromocion: now + hours(23)}, true, undefined],
  ['for first top-ups, which this is not', first, true, undefined],
  ['for first automatic top-ups', {...first, tipoRecargaPromocion: 'alt'}, false, 'inChargeAlt'],
  ['for first top-ups of the moment', {...first, tipoRecargaPromocion: 'ra, alt'}, false, 'inChargeSpot'],
  ['for any first top-up', first, false, 'inChargeBooth'],
])('a promotion %s', (_, changes, hasTopUps, place) => {
  // Rows for first top-ups run as not due, which shows that this flag does not hold them back.
  expect(
    promotionPlace({...promotion, ...changes}, {hasTopUps, isPromotionDue: !changes.primeraRecarga}, now)?.place,
  ).toBe(place)
})

test('a promotion that is not due is not shown', () => {
  expect(promotionPlace(promotion, {hasTopUps: true, isPromotionDue: false}, now)).toBeUndefined()
})
