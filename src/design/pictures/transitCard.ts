import type {Entry} from './draw'

/** Topping up the transit card. */
export const pictures: Record<string, Entry> = {
  money_hands: 'scene hand coin',
  add_zez_vector: 'scene transit plus',
  card_zez_vector: 'scene transit',
  clock: 'clock',
  zez_card_outlined: 'credit-card',
  barcode_scanner: 'scan-barcode',
  scan_barcode_icon: 'object barcode',
  scan_barcode_gray_icon: 'object barcode faded',
  wallet: 'scene card ask',
  zez_logo: 'sign zez',
  automatic_charge_zez: 'scene bus transit clock',
  traditional_charge_icon: 'wallet-cards',
  schedule_recharge_icon: 'calendar-clock',
  rocket: 'rocket',
  zez_alt_landscape: 'scene bus transit',
  stroke_icon: 'plus',
}
