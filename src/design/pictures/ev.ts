import type {Entry} from './draw'
import {area, box, ink, placed} from './drawing'
import {objects} from './objects'

/** Charging an electric car. */
export const pictures: Record<string, Entry> = {
  // A title lies over the centre, and narrow or low frames crop the edges.
  ambrel_landing_placeholder: [
    360,
    320,
    box(0, 0, 360, 320, 0, ink.green) +
      area('M0 210c70-50 120-20 190-30s110-60 170-40v180H0z', `${ink.white}1f`) +
      area('M0 262c90-18 270-18 360 0v58H0z', `${ink.white}a6`) +
      placed(122, 222, 0.58, objects.charger!) +
      placed(182, 228, 0.58, objects.car!),
  ],
  ambrel: 'sign ambrel',
  orvel_ambrel_logo_white: 'brand ambrel white',
  orvel_ambrel: 'scene car charger bolt floating',
  usd: 'circle-dollar-sign green',
  usd_unavailable: 'circle-dollar-sign silver',
  flash_unavailable: 'zap silver',
  flash_ambrel: 'plug-zap green',
  reloj_ambrel: 'clock green',
  // On blue.
  hand_ambrel: [100, 100, objects.plug!.replaceAll(ink.navy, ink.white)],
  calling_phone: 'phone-call',
  loading_box: 'loader-circle',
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
