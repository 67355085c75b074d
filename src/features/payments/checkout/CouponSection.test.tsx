/*
 * Checks that CouponSection tells a user without coupons apart from one whose coupon list could
 * not be read.
 */
import {cleanup, screen} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import {showPage} from '@test/showPage'
import {userDataState} from '@/session/appState'
import {readUserData} from '@/session/userData'
import {CheckoutCouponState} from '@/features/loyalty'
import {CouponSection} from './CouponSection'

// The user data is shared by the whole module, so one case's user must be forgotten before the
// next.
afterEach(() => {
  cleanup()
  userDataState.forget()
})

test.each([
  ['that has none', undefined, 'No tienes cupones'],
  ['whose coupons could not be read', [{}], 'No pudimos cargar tus cupones'],
])('the message for a user %s', async (_, cupones, title) => {
  userDataState.setCurrentUserData(readUserData({usuario: {rut: '156428175', estadoBilletera: 0}, cupones}))
  showPage(<CouponSection coupons={[]} state={new CheckoutCouponState()} onChange={() => {}} />)
  await screen.findByText(title)
  // Both titles begin with "No ", so exactly one match proves that the other message is absent.
  expect(screen.getAllByText(/^No /)).toHaveLength(1)
})
