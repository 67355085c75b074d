/*
 * Maps the picture names of the parcel service to their entries, which the catalogue merges with
 * those of the other areas. An entry is a short text that draw turns into a drawing when the
 * picture is first requested, or a finished drawing with width, height and markup. The row of
 * three brand signs is of the second kind, and its markup is put together when the module loads.
 */
import {brandSign} from './brands'
import type {Entry} from './draw'
import {placed} from './drawing'

/**
 * Each sign moves 76 to the right of the one before, so they start at 0, 76 and 152. In the
 * finished picture, 216 wide, this leaves 64 for the last sign. Another name in this list needs a
 * wider picture, too.
 */
const network = ['orvel', 'tindra', 'nimbo'].map((name, at) => placed(at * 76, 0, 1, brandSign(name)[2]))

/** Sending and tracking parcels. */
export const pictures: Record<string, Entry> = {
  // the map
  icon_back_map: 'arrow-left blue on white',
  icon_list_nimbo: 'sign nimbo',
  icon_list_orvel: 'sign orvel',
  icon_list_locker: 'object lockers',
  icon_list_tindra: 'sign tindra',
  marker_nimbo: 'marker violet package',
  marker_locker: 'marker navy door-closed-package',
  marker_location_address: 'marker red house',
  icon_map_nimbo_point: 'scene map bag ask',
  icon_map_info_circle: 'scene map info',
  icon_navegation_filter: 'chevron-down',
  // parcels
  nimboexpress_box: 'scene box floating',
  box_icon: 'object box',
  icon_bag_box: 'shopping-bag',
  nimbo_box_icon_with_bg: 'package violet',
  nimbo_bag_box_icon: 'object bag',
  icon_order_list: 'package',
  icon_order_list_grey: 'package silver',
  icon_entregado: 'package-check green',
  icon_circle_completed_state: 'check white on green',
  logo_nimbo_round_corners: 'sign nimbo',
  // sending
  icon_profile: 'user',
  icon_pin_badget: 'map-pin',
  home_address_icon: 'house blue',
  calendar_icon: 'calendar text',
  nimbo_home: 'house',
  orvel_tindra_nimboexpress_icon: [216, 64, network.join('')],
  nimboexpress_shipments_dangerous: 'banner amber flask warn',
  card_diagonal: 'object card',
  cash_on_delivery_info: 'hand-coins',
  img_attendant_delivery: 'scene attendant box',
  nimbo_bag_scan: 'object bag',
  nimbo_boxes: 'object box',
  nimbo_scanner: 'scene totem phone',
  nimbo_bag_scanner: 'scene bag phone',
  nimbo_boxes_scan: 'scene box barcode',
  nimbo_deliver_package: 'scene box lockers check',
  error_phone_hand: 'scene phone cross',
  // first visit
  map_pin_icon: 'map-pin',
  scanner_icon: 'scan-barcode',
  notification_icon: 'bell',
  nimboexpress_car: 'scene truck box',
  // help
  icon_whats_app: 'message-circle white on green',
  icon_shield_done: 'shield-check',
  icon_lock: 'lock',
}
