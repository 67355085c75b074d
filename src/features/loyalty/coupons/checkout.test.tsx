/*
 * Runs the coupon handling of a checkout on the real user data state. Two tests choose a coupon in
 * a CheckoutCouponState, let applyCouponToSale compare it with the coupons of a sale, and then
 * check the remaining code, the toast and the analytics call. The last test fills userDataState
 * and reads it back through the filter, the sort and the expiry text. Clock, spy and user data are
 * shared by the tests, so they are reset around each one.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {OrvelToastController} from '@/design/toast'
import * as analytics from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import type {Coupon} from '@/session/userData'
import {applyCouponToSale, type SaleCoupon} from './applyCouponToSale'
import {CheckoutCouponState} from './CheckoutCouponState'
import {couponsForCompany, formatCouponExpiry} from './usableCoupons'

/**
 * Expires on 5 March 2026, after the fake "now" of 1 February, so a coupon is available unless
 * `more` overrides a field.
 */
const coupon = (cuponId: string, more: Partial<Coupon> = {}) =>
  ({
    cuponId,
    CodigoQrCupon: `QR-${cuponId}`,
    Estado: 'DISPONIBLE',
    FechaExpiracion: '2026-03-05 23:59:00',
    codigoEmpresa_validacion: ['TINDRA'],
    ...more,
  }) as Coupon
const inSale = (...ids: string[]) => ids.map(cuponId => ({cuponId}) as SaleCoupon)

const tagged = vi.spyOn(analytics, 'firebaseGenericTag')
beforeEach(() => {
  // Forgets earlier calls, as the "exactly once" checks have to count the calls of a single test.
  tagged.mockReset()
  // A date and time without an offset is read as local time, so the tests do not depend on the
  // machine's time zone.
  vi.useFakeTimers({now: new Date('2026-02-01T12:00')})
})
afterEach(() => {
  vi.useRealTimers()
  userDataState.forget()
})

test('an accepted coupon stays chosen, and analytics gets each coupon that the sale applies', () => {
  const state = new CheckoutCouponState()
  state.toggle(coupon('A'), {fromReminderModal: true})
  // The sale names A twice and B once. Only entries that match the chosen coupon are reported, one
  // for each match, hence "A,A".
  applyCouponToSale(state, inSale('A', 'B', 'A'), 'TINDRA', 'TIENDA')
  expect(state.code).toBe('QR-A')
  expect(tagged).toHaveBeenCalledExactlyOnceWith(
    'cupon_aplicado_ok',
    expect.objectContaining({id_cupon: 'A,A', cupon_modal: 'si', tipo_origen: 'TIENDA', id_empresa: 'TINDRA'}),
  )
})

test('a coupon that the sale does not accept is cleared with one message', () => {
  const state = new CheckoutCouponState()
  state.toggle(coupon('C'))
  // The same sale is checked twice. The second check finds no chosen coupon any more, so the event
  // below is still sent once.
  for (let check = 0; check < 2; check++) applyCouponToSale(state, inSale('A'), 'X', 'QR', {showModal: false})
  expect(state.code).toBe('')
  expect(OrvelToastController.state?.message).toBe('Tu cupón no aplica a esta compra.')
  expect(tagged).toHaveBeenCalledExactlyOnceWith(
    'cupon_aplicado_nok',
    expect.objectContaining({id_cupon: 'C', cupon_modal: 'no'}),
  )
})

test('a checkout offers the valid coupons that its company accepts, sorted by expiry', () => {
  userDataState.setCampaigns({
    promociones: [],
    cupones: [
      coupon('late', {FechaExpiracion: '2026-05-01 00:00:00'}),
      coupon('used', {Estado: 'AJUSTADO'}),
      coupon('expired', {FechaExpiracion: '2026-01-31 23:59:00'}),
      coupon('elsewhere', {codigoEmpresa_validacion: ['ORVELCOMBUSTIBLE']}),
      coupon('soon'),
    ],
  })
  // "used" drops out by its state, "expired" by its date one day before the fake now, and
  // "elsewhere" by its company. "soon" keeps the default of 5 March and therefore comes before 1
  // May.
  expect(couponsForCompany('TINDRA').map(({cuponId}) => cuponId)).toEqual(['soon', 'late'])
  expect(formatCouponExpiry(coupon('A'))).toBe('05 Marzo 2026')
})
