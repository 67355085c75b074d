/*
 * Words the points and coupon counts; just 1 takes the singular.
 */
import {inPoints} from '@/values/thousands'

export const pointsText = (points: number | undefined) => `${inPoints(points)} Brio`

export const couponsText = (count: number) => `${count} ${count === 1 ? 'cupón disponible' : 'cupones disponibles'}`
