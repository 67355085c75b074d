import type {Entry} from './draw'
import {area, box, disc, ink, placed, type Drawing} from './drawing'
import {objects} from './objects'

/** The banner above and below a card, in the same proportions. */
const handBanner: Drawing = [
  327,
  54,
  box(0, 0, 327, 54, 0, ink.blue) +
    area('M170 54C200 20 214 8 250 0h77v54Z', `${ink.white}1f`) +
    disc(272, 27, 34, `${ink.white}33`) +
    placed(248, 5, 0.48, objects.hand!),
]

/** Logo of the card network: two overlapping discs. */
const networkMark = (left: string, right: string): Drawing => [
  36,
  24,
  disc(12, 12, 12, left) + disc(24, 12, 12, `${right}d9`),
]

/** The prepaid cards: their faces, introduction pages and the approval of purchases. */
export const pictures: Record<string, Entry> = {
  pending_authorization: 'scene phone shopping time',
  authorized_transaction: 'scene phone check',
  cancelled_transaction: 'scene phone shopping cross',
  state_rejected_transaction: 'scene phone warn',
  // ordering a card
  digital_card_onboarding_first: 'scene card phone',
  digital_card_onboarding_second: 'scene laptop card',
  digital_card_onboarding_third: 'scene shield card',
  digital_card_welcome: 'scene card star check',
  physical_card_onboarding: 'scene hand',
  physical_card_onboarding_price: 'scene card coin',
  physical_card_welcome_banner: 'scene hand check',
  physical_onboarding_card_tindra: 'sign tindra',
  physical_onboarding_card_uber_eats: 'moped white on green tile',
  orvel_pay_mini_icon: 'sign pay',
  physical_card_password_onboarding: 'scene card lock',
  exito_creacion_cuenta_tf: 'scene phone card check',
  activar_tf_con_orvel_pay: 'scene card phone time',
  physical_card_banner_error_one: 'scene card cross',
  physical_card_banner_error_two: 'scene card warn',
  physical_card_banner_error_three: 'scene card info',
  banner_info_tarjeta_fisica: 'scene card cash info',
  billetera_home_tarjeta_ver_datos_banner: 'scene card store',
  // the cards hub
  default_hand_banner_logo: handBanner,
  inactive_digital_card_bg: 'object card time',
  no_digital_card_bg: 'object card plus',
  inactive_physical_card_bg: 'object hand time',
  no_physical_card_bg: 'object hand plus',
  no_pin_physical_bg: 'object hand closed',
  orvel_pay_cut_card: 'object card',
  physical_card_horizontal_texture: 'waves bright',
  physical_card_home_texture: 'waves bright',
  physical_card_home_chip: 'chip',
  physical_card_locked_home_chip: 'chip faded',
  physical_card_home_locked_chip: 'chip faded',
  // a card's face
  mastercard_icon: networkMark(ink.coral, ink.amber),
  mastercard_locked_icon: networkMark(ink.silver, ink.mist),
  wallet_mastercard: networkMark(ink.coral, ink.amber),
  wallet_mastercard_dark: networkMark(ink.silver, ink.mist),
  orvel_pay_logo_card: 'brand pay white',
  orvel_pay_logo_card_dark: 'brand pay silver',
  // benefits and actions
  discount_wave: 'badge-percent',
  exchange: 'refresh-cw',
  wallet_orvel_pay_cl: 'flag cl',
  wallet_orvel_pay_us: 'flag us',
  wallet_swap: 'arrow-left-right silver',
  wallet_info_icon: 'info',
  unlock_icon: 'lock-open green',
  scan_icon_2: 'scan-line',
  physical_card_scan_qr_icon: 'scene phone qr',
  scan_qr_example: 'scene card qr',
  rounded_dollar_sign: 'dollar-sign white on green',
}
