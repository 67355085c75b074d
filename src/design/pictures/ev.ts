import type {Entry} from './draw'

/** Charging an electric car. */
export const pictures: Record<string, Entry> = {
  ambrel_landing_placeholder: 'banner green charger',
  suscripciones: 'banner green car',
  ambrel: 'sign ambrel',
  orvel_ambrel_logo_white: 'brand ambrel white',
  orvel_ambrel: 'scene car charger bolt floating',
  usd_unavailable: 'circle-dollar-sign silver',
  flash_unavailable: 'zap silver',
  flash_ambrel: 'plug-zap green',
  reloj_ambrel: 'clock green',
  hand_ambrel: 'object plug',
  calling_phone: 'phone-call',
  timeout_box: 'object clock cross',
  organic_subscription: 'scene charger leaf',
  onboarding_ambrel: 'scene charger car',
  ambrel_charger: 'ev-charger green',
  fast_time: 'timer green',
  icon_barcode: 'scan-line green',
  icon_ambrel_add: 'calendar-plus green',
  help_center_woman: 'object woman',
  ambrel_adapter_type2: 'connector 7',
  ambrel_socket_type2: 'connector 7 socket',
  ambrel_adapter_chademo: 'connector 4',
  ambrel_socket_chademo: 'connector 4 socket',
  ambrel_adapter_ccs: 'connector 7 direct',
}
