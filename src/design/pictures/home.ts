import type {Entry} from './draw'

/** The home screen, its side menu and services, banners, notices, help and ratings. */
export const pictures: Record<string, Entry> = {
  // the side menu
  notification_icon_menu: 'bell',
  devices_center: 'monitor-smartphone',
  help_desk_icon: 'headset',
  payment_icon: 'credit-card',
  icon_invita_y_gana: 'user-plus white on violet tile',
  pay_security_icon: 'shield-check',
  icon_ambrel: 'sign ambrel',
  terms_conditions_icon: 'file-text',
  icon_huella_de_carbono: 'leaf white on green tile',
  // services
  icon_orvel_pay: 'sign pay',
  icon_tindra: 'sign tindra',
  icon_cupones_brio: 'object ticket',
  icon_catalogo_brio: 'object gift',
  icon_nimbo_express: 'sign nimbo',
  icon_zez: 'sign zez',
  pago_cuentas_icon: 'object receipt',
  icon_misiones: 'object target',
  icon_parking_bar_open: 'object barrier',
  remesas_icon: 'object earth',
  solar_energy_icon: 'object solar',
  // the bar at the bottom
  map_icon: 'map',
  historical_icon: 'receipt-text',
  animated_scan_btn: 'scan white on blue scanning',
  brio_orvel_icon: 'sparkles',
  // the summary of the month
  orvelcombustible: 'object pump',
  tindra: 'sign tindra',
  puntosorvel: 'sign brio',
  // banners and promotions
  status_message_arrow: 'chevron-right white',
  ctacupones: 'banner blue ticket',
  ctapromociones: 'banner blue megaphone',
  no_promotion_placeholder: 'scene megaphone',
  poc_tindra_eds_coupon_placeholder: 'banner coral shopping',
  orvel_world_logo: 'sign orvel',
  // navigation apps
  waze: 'navigation white on sky tile',
  icon_waze: 'navigation white on sky tile',
  google_maps: 'map-pinned white on green tile',
  icon_google_map: 'map-pinned white on green tile',
  uber: 'car white on text tile',
  cabify: 'car-taxi-front white on violet tile',
  // ratings
  point: 'circle blue solid',
  attendant_icon_on: 'user white',
  attendant_icon_off: 'user grey',
  pump_icon_on: 'fuel white',
  pump_icon_off: 'fuel grey',
  cellphone_icon_on: 'smartphone white',
  cellphone_icon_off: 'smartphone grey',
  store_icon_on: 'store white',
  store_icon_off: 'store grey',
  // notices and help
  notifications_message_filter: 'list-filter',
  no_notifications_available: 'scene bell',
  whatsapp_icon: 'message-circle white',
  man_headset: 'object agent',
  // the kit's brand and animations
  logo_brio_orvel: 'brand brio',
  icon_points_plus: 'plus green',
  qr_help: 'object qr scanning',
  qr_ingreso_manual: 'object keypad',
}
