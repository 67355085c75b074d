import type {Entry} from './draw'

/** Paying at the pump. */
export const pictures: Record<string, Entry> = {
  car_gift: 'object car heart',
  coupon_20: 'coupon 20',
  coupon_30: 'coupon 30',
  coupon_50: 'coupon 50',
  coupon_100: 'coupon 100',
  check_button_filled: 'check white on blue',
  qemix_banner: 'scene pump car',
  onboarding_autoservicio: 'scene pump phone car',
  pago_pendiente: 'scene phone time',
  no_payment_method_available: 'scene card ask',
  charge_status_numeral_car: 'object car',
  attenuator_trx: 'scene phone attendant',
  attendant_payment_method: 'object attendant',
  tips_icon: 'hand-coins',
  onboarding_island: 'scene pump shopping',
  loading_ending_charge_button: 'loader-circle white',
  support_call: 'headset',
  brio_orvel_light: 'brand brio',
}
