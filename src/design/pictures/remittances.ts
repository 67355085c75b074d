import type {Entry} from './draw'

/** Sending money abroad. */
export const pictures: Record<string, Entry> = {
  insufficiente_balance_landscape: 'scene wallet warn',
  money_phone: 'object phone money',
  money_circle: 'object coin',
  planet_earth: 'scene earth plane',
  earth_success: 'scene earth check',
  earth_error: 'scene earth cross',
  frame_orvel_pay: 'scene phone wallet plus',
  receipt: 'scene receipt',
  people_outline: 'scene people',
  moneda_icon: 'coins',
  send: 'send',
  cl: 'flag cl',
  earth_in_process: 'scene earth time',
  info_line: 'info',
  delivery_time: 'clock',
  tracking_grey: 'circle silver solid',
  tracking_blue: 'clock white on bright',
  tracking_green: 'check white on green',
  tracking_red: 'x white on red',
  tracking_failure: 'x white on red',
}
