import {ink, line, type Drawing} from './drawing'

/* Paths of the open icon set Lucide; LICENSE.txt beside this file. */
const cross = 'M18 6 6 18M6 6l12 12'
const ring = 'M12 2a10 10 0 1 0 0 20 10 10 0 0 0 0-20Z'

/** What the first screens, the dialogs and the loader show: ready at once, so kept few and small. */
export const startPictures: Record<string, Drawing> = {
  back_arrow: line('m12 19-7-7 7-7M19 12H5'),
  icon_close: line(cross),
  info_circle: line(`${ring}M12 16v-4M12 8h.01`),
  check_circle: line(`${ring}m-3 10 2 2 4-4`, ink.green),
  error_circle: line(`${ring}m3 7-6 6M9 9l6 6`, ink.red),
  alert_triangle: line(
    'm21.73 18-8-14a2 2 0 0 0-3.48 0l-8 14A2 2 0 0 0 4 21h16a2 2 0 0 0 1.73-3M12 9v4M12 17h.01',
    ink.amber,
  ),
}
