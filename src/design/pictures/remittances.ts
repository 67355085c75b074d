import type {Entry} from './draw'
import {disc} from './drawing'

/** Sending money abroad. */
export const pictures: Record<string, Entry> = {
  insufficiente_balance_landscape: 'scene wallet warn',
  money_phone: 'object phone money',
  money_circle: 'object coin',
  planet_earth: 'scene earth plane',
  frame_orvel_pay: 'scene phone wallet plus',
  receipt: 'scene receipt',
  people_outline: 'scene people',
  moneda_icon: 'coins',
  send: 'send',
  cl: 'flag cl',
  info_line: 'info',
  delivery_time: 'clock',
  tracking_grey: 'circle #c8d1e7 solid',
  tracking_blue: 'clock white on #2e54ff',
  tracking_green: 'check white on #15cc96',
  tracking_red: [24, 24, disc(12, 12, 7, '#ff4b4b')],
  tracking_failure: 'x white on #ff4b4b',
}
