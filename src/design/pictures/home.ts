/*
 * Assigns a drawing to each picture name of the home group. Most values are words that `draw`
 * splits at the spaces: the first selects a kind or an icon, the others its colours, ground or
 * motion. In `car white on text tile`, `text` is therefore the dark colour of the palette. The two
 * navigation apps are finished drawings instead, each shared by two names, so a change shows under
 * both. The `_on` and `_off` pairs of the ratings differ in colour alone, white against grey.
 */
import type {Entry} from './draw'
import {area, box, disc, ink, strokes, type Drawing} from './drawing'

/* Their first letters tell the navigation apps apart. */
const googleMaps: Drawing = [
  40,
  40,
  box(0, 0, 40, 40, 12, ink.green) +
    area('M20 5.5a12 12 0 0 0-12 12c0 8.5 8.5 13 12 18 3.5-5 12-9.5 12-18a12 12 0 0 0-12-12z', ink.white) +
    strokes('M24 14.2a5.3 5.3 0 1 0 1.3 3.6h-4.5', ink.green, 2.8),
]
/**
 * The plate has the size and corners that `icon` in draw.ts gives to a `tile`, so the picture
 * matches its neighbours. Order matters: the white body covers the plate, the two discs merge with
 * its lower edge at about y 30, and the letter comes last in the colour of the plate, as if cut
 * out. After the first point of the letter's path, the pairs are relative steps: 13.5 14.5, then
 * 16.5 23.5, then 20 16.
 */
const waze: Drawing = [
  40,
  40,
  box(0, 0, 40, 40, 12, ink.bright) +
    area('M20 7c-8 0-13 5-13 11 0 3-1 5-3 6 2 5 8 6.5 16 6.5 8 0 13-5 13-12S28 7 20 7z', ink.white) +
    disc(15, 31, 3, ink.white) +
    disc(26, 31, 3, ink.white) +
    strokes('m13.5 14.5 3 9 3.5-7.5 3.5 7.5 3-9', ink.bright, 2.8),
]

/** The home screen, its side menu and services, banners, notices, help and ratings. */
export const pictures: Record<string, Entry> = {
  // the side menu
  notification_icon_menu: 'bell',
  devices_center: 'monitor-smartphone',
  help_desk_icon: 'headset',
  payment_icon: 'credit-card',
  menu_invita_y_gana: 'user-plus',
  pay_security_icon: 'shield-check',
  menu_ambrel: 'zap',
  terms_conditions_icon: 'file-text',
  menu_huella_de_carbono: 'leaf',
  // services
  icon_invita_y_gana: 'user-plus white on violet tile',
  icon_ambrel: 'sign ambrel',
  icon_huella_de_carbono: 'leaf white on green tile',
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
  waze,
  icon_waze: waze,
  google_maps: googleMaps,
  icon_google_map: googleMaps,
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
