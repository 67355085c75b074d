/*
 * Composes SVG markup into drawings once, while the module loads. A drawing starts with its width
 * and height, followed by its layers, each a string or an object that adds a motion. The scene
 * objects are drawn on their own grid and then placed at different scales in the wide onboarding
 * pictures, so editing one object changes each picture that uses it. Outcome icons are registered
 * under many names in one table. That table is spread into the exported record and also answers
 * `isSign`, so a name added there affects both.
 */
import {area, box, disc, ink, line, pictureKey, placed, strokes, turned, type Drawing} from './drawing'

/**
 * `green`, `red` and `bright` also go to `sign`, which appends two hex digits for the opacity of
 * its halo. They have to stay in the form #rrggbb, or the result is no valid colour.
 */
const {blue, bright, navy, sky, ice, white, amber, green, red, coral, text} = ink
const gold = '#ffcc66'
/**
 * Each bar starts 10 below the one before and is 4.5 high, which leaves a gap of 5.5. For the
 * phone, `y` 43 with three widths gives bars at 43, 53 and 63.
 */
const lines = (x: number, y: number, widths: number[], fill: string) =>
  widths.map((width, row) => box(x, y + row * 10, width, 4.5, 2, fill)).join('')

/* Objects on a grid of 100 for the first scenes. The others are in objects.ts. */
export const phone =
  box(27, 5, 46, 90, 10, navy) +
  box(31, 11, 38, 78, 6, white) +
  box(36, 19, 28, 18, 4, blue) +
  box(39, 30, 10, 3, 1.5, sky) +
  lines(36, 43, [28, 18, 23], ice) +
  box(36, 75, 28, 9, 4.5, amber)
/**
 * The parts are laid out upright and turned together. The stripe needs no rounded corners: it
 * starts at 35, below the card's top corners, which end at 25 + 8 = 33.
 */
export const card = turned(
  -8,
  box(8, 25, 84, 53, 8, blue) +
    box(8, 35, 84, 10, 0, navy) +
    box(17, 54, 15, 11, 3, amber) +
    box(58, 65, 25, 4.5, 2, sky),
)
/**
 * The symbol's path uses a grid of 24, so scale 2.25 makes it 54 wide. Its middle lands at 23 + 12
 * * 2.25 = 50, the centre of both discs.
 */
export const coin =
  disc(50, 50, 38, amber) +
  disc(50, 50, 30, gold) +
  placed(23, 23, 2.25, strokes('M12 3v18M16.5 7H10a2.7 2.7 0 0 0 0 5.4h4a2.7 2.7 0 0 1 0 5.4H7', '#b86e00', 2.4))
/**
 * The hose starts at x 64, the right edge of the body (20 + 44), so the two must move together.
 * The last box covers the hose's bend at 88, 38 and therefore has to be painted after it.
 */
export const pump =
  box(20, 10, 44, 78, 8, blue) +
  box(27, 18, 30, 20, 4, white) +
  box(31, 23, 16, 4, 2, sky) +
  box(31, 30, 10, 4, 2, amber) +
  area('M42 47s9 10 9 17a9 9 0 0 1-18 0c0-7 9-17 9-17z', white) +
  box(13, 85, 58, 9, 4, navy) +
  strokes('M64 50h5a6 6 0 0 1 6 6v16a6.5 6.5 0 0 0 13 0V38L75 24', text, 5) +
  box(82, 34, 11, 14, 4, amber)
/**
 * Five awning flaps, each 16 wide, run from 10 to 90 and so match the sign above them. Even
 * indexes are coral, which makes both outer flaps coral.
 */
export const store =
  `<path d="M15 36h70v54H15z" fill="${white}" stroke="${sky}" stroke-width="2"/>` +
  box(22, 54, 26, 22, 3, sky) +
  box(56, 52, 20, 38, 3, navy) +
  disc(61, 72, 1.8, amber) +
  box(10, 14, 80, 16, 4, navy) +
  [10, 26, 42, 58, 74].map((x, i) => area(`M${x} 26h16v14a8 8 0 0 1-16 0z`, i % 2 ? white : coral)).join('') +
  box(8, 88, 84, 5, 2.5, navy)
export const shopping =
  area('M18 34h64l5 54a5 5 0 0 1-5 6H18a5 5 0 0 1-5-6z', coral) +
  area('M18 34h64l1 10H17z', '#e4512f') +
  strokes('M36 42V26a14 14 0 0 1 28 0v16', text, 4.5) +
  strokes('M38 62c4 10 20 10 24 0', white, 4.5)

/* The brand's logo: a drop that is also the O of its name. The letters are outlines of the app's typeface. */
const drop = 'M32 3a29 29 0 1 0 29 29V7a4 4 0 0 0-4-4ZM32 17h13a2 2 0 0 1 2 2v13a15 15 0 1 1-15-15Z'
/**
 * The inner outline of `drop` runs against the outer one and leaves a hole of radius 15 around 32,
 * 32, where the core sits.
 */
export const mark = (fill: string, core: string) => area(drop, fill) + disc(32, 32, 6, core)
/**
 * These outlines already include their offset: they begin near x 75, right of the 64 wide mark,
 * and are added without `placed`.
 */
export const orvelLetters =
  'M86.9 47.5q-3.5 0-6.1-1.4q-2.7-1.5-4.2-4.1q-1.5-2.6-1.5-6q0-3.4 1.5-6q1.4-2.6 4.1-4.1q2.7-1.4 6.1-1.4q3.4 0 6.1 1.4q2.7 1.5 4.1 4.1q1.5 2.6 1.5 6q0 3.4-1.5 6q-1.4 2.6-4.1 4.1q-2.6 1.4-6 1.4zM86.9 41.2q1.3 0 2.3-.7q1.1-.6 1.7-1.8q.6-1.2.6-2.7q0-1.5-.6-2.7q-.6-1.2-1.7-1.8q-1-.7-2.4-.7q-1.4 0-2.4.7q-1.1.6-1.7 1.8q-.6 1.2-.6 2.7q0 1.5.6 2.7q.6 1.2 1.7 1.8q1.1.7 2.5.7zM101 47v-22h6.8v4.1q1.4-2.1 3.5-3.1q2.1-1.1 4.3-1.1v6.7q-2 0-3.8.4q-1.8.5-2.9 1.4q-1.1.9-1.1 2.3v11.3zM124.6 47l-9-22h7.1l5.3 14.2l5.2-14.2h7.1l-8.9 22zM152.5 47.5q-3.4 0-6.1-1.4q-2.6-1.5-4.1-4.1q-1.5-2.6-1.5-6q0-3.4 1.5-6q1.5-2.6 4.2-4.1q2.6-1.4 6.1-1.4q3.1 0 5.6 1.5q2.5 1.5 4 4.4q1.5 3 1.5 7.4h-15.8q.2 1.9 1.6 3q1.3 1.1 3.2 1.1q1.6 0 2.7-.7q1.1-.8 1.6-1.9l6.1 2.1q-.9 2.1-2.5 3.4q-1.6 1.4-3.7 2.1q-2.1.6-4.4.6zM148.1 33.2h8.4q-.2-1.3-.8-2.1q-.7-.8-1.6-1.1q-.9-.3-1.7-.3q-.9 0-1.8.3q-.9.3-1.6 1.1q-.7.8-.9 2.1zM165.7 47v-30.8h6.9v30.8z'
/**
 * Unlike the letters above, these start near x 0 with their baseline at y 0, so the caller has to
 * move them into view.
 */
export const zezLetters =
  'M.7 0v-2.9l5.8-6.8h-5.8v-3.3h10.8v2.9l-5.8 6.8h5.9v3.3zM19.6 .3q-2.1 0-3.6-.9q-1.6-.8-2.5-2.4q-.9-1.5-.9-3.5q0-2 .9-3.6q.9-1.5 2.5-2.4q1.6-.8 3.6-.8q1.8 0 3.3.9q1.5.9 2.4 2.6q.9 1.7.9 4.3h-9.4q.2 1.2 1 1.8q.8.7 1.9.7q.9 0 1.6-.4q.6-.5.9-1.1l3.6 1.2q-.5 1.2-1.5 2q-.9.8-2.1 1.2q-1.3.4-2.6.4zM17-8.2h4.9q-.1-.7-.5-1.2q-.4-.5-.9-.6q-.5-.2-1-.2q-.5 0-1.1.2q-.5.1-.9.6q-.4.5-.5 1.2zM27 0v-2.9l5.8-6.8h-5.8v-3.3h10.8v2.9l-5.8 6.8h5.9v3.3zM40.5-6.2l-.3-12h4.5l-.3 12zM42.4 .4q-1 0-1.7-.7q-.7-.7-.7-1.7q0-.9.7-1.7q.7-.7 1.7-.7q1 0 1.7.7q.7.8.7 1.7q0 1-.7 1.7q-.7.7-1.7.7z'

/* Paths of the open icon set Lucide; LICENSE.txt beside this file. */
const cross = 'M18 6 6 18M6 6l12 12'
/**
 * Ends at its starting point 12, 2, on which the relative moves appended to it depend. In
 * `check_circle`, `m-3 10` therefore starts the tick at 9, 12.
 */
const ring = 'M12 2a10 10 0 1 0 0 20 10 10 0 0 0 0-20Z'
const triangle = 'm21.73 18-8-14a2 2 0 0 0-3.48 0l-8 14A2 2 0 0 0 4 21h16a2 2 0 0 0 1.73-3M12 9v4M12 17h.01'

/** A large icon for the outcome of an action. */
const sign = (color: string, path: string): Drawing => [
  64,
  64,
  disc(32, 32, 32, `${color}24`) + disc(32, 32, 23, color) + placed(12.8, 12.8, 1.6, strokes(path, white, 2.4)),
]
/**
 * Paths for `sign` should be centred on 12, 12, which lands at 12.8 + 12 * 1.6 = 32, the middle of
 * the icon.
 */
const success = sign(green, 'm7.5 12.5 3 3 6-6.5')
const failure = sign(red, 'm8.5 8.5 7 7M15.5 8.5l-7 7')
/**
 * Only the two hands are drawn, since the disc from `sign` serves as the clock face.
 */
const pending = sign(bright, 'M12 6.5V12l3.5 2.5')

/** Each outcome has one picture, although its file name differs between areas. */
const outcomes = {
  ...named(success, 'state_success check_circle_3 checktrx icon_check icon_success ok_alert_circle square_success'),
  ...named(success, 'success_screen_landscape earth_success'),
  ...named(failure, 'state_rejected error error_icon holding_card square_error icon_error img_payment_error'),
  ...named(failure, 'icon_error_recover_account close_alert_circle icon_close_circle earth_error retry_payment'),
  ...named(failure, 'attenuator_trx_rejected'),
  ...named(pending, 'time_quarter earth_in_process top_up_in_process img_time_watch'),
}

/**
 * Has to remain a function declaration: `outcomes` calls it further up during loading, when a
 * `const` would not be initialised yet.
 */
function named(drawing: Drawing, names: string): Record<string, Drawing> {
  // Names must be separated by exactly one space, because a double space would add an empty key.
  // All names of a call share the same drawing object.
  return Object.fromEntries(names.split(' ').map(name => [name, drawing]))
}

/** Whether a picture is a plain icon, which is shown smaller than a scene. */
export const isSign = (name: string) => pictureKey(name) in outcomes

/**
 * Belongs first in a picture, as SVG paints in order and the shapes after it must cover it.
 */
const hill = (path: string) => area(path, ice)

/**
 * Pictures of the first screens, the dialogs and the loading indicator. They are part of the start bundle, so keep them
 * few and small.
 */
export const startPictures: Record<string, Drawing> = {
  back_arrow: line('m12 19-7-7 7-7M19 12H5'),
  icon_close: line(cross),
  info_circle: line(`${ring}M12 16v-4M12 8h.01`),
  check_circle: line(`${ring}m-3 10 2 2 4-4`, green),
  error_circle: line(`${ring}m3 7-6 6M9 9l6 6`, red),
  alert_triangle: line(triangle, amber),
  ...outcomes,
  splash_final: [64, 64, mark(white, amber)],
  dravi_orvel: [176, 64, mark(blue, amber) + area(orvelLetters, text)],
  loader_orvel: [80, 80, disc(40, 40, 6, amber), {svg: placed(8, 8, 1, area(drop, blue)), motion: 'turn'}],
  img_onboarding_pay: [
    320,
    240,
    hill('M30 168C-4 100 44 44 110 44S200 4 258 34s66 120 26 166-222 44-254-32Z') +
      placed(158, 34, 1.62, pump) +
      `<g transform="rotate(-12 90 130)">${placed(20, 42, 1.6, phone)}</g>` +
      strokes('M140 96c10 14 10 34 0 48M154 84c16 22 16 50 0 72', amber, 7) +
      placed(262, 8, 0.42, coin) +
      disc(38, 40, 6, sky) +
      disc(292, 208, 8, sky),
  ],
  img_onboarding_tindra: [
    320,
    240,
    hill('M22 150C0 80 64 60 112 40s130-30 168 22 30 130-24 152S44 220 22 150Z') +
      placed(70, 14, 1.92, store) +
      placed(14, 118, 0.98, shopping) +
      `<g transform="rotate(9 250 180)">${box(204, 150, 92, 58, 9, amber)}${placed(221, 187, 1, area(zezLetters, text))}</g>` +
      disc(282, 52, 7, amber) +
      disc(36, 66, 6, sky),
  ],
  img_onboarding_orvel_pay: [
    320,
    240,
    hill('M40 178C4 120 30 52 96 42s96-34 158 0 62 104 32 150-210 44-246-14Z') +
      placed(140, 62, 1.56, card) +
      placed(28, 22, 1.96, phone) +
      placed(214, 14, 0.52, coin) +
      placed(258, 176, 0.4, coin) +
      strokes('M196 196h34M222 188l8 8-8 8', blue, 5) +
      disc(34, 62, 7, amber),
  ],
}
