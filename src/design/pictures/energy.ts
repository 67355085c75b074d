/*
 * Draws the energy pictures and lists which entry belongs to each name. House, standing device and
 * flows share one 375 by 261 grid, so their fixed coordinates must move together. Entries made of
 * words are parsed by `draw`, which returns finished drawings unchanged, so the words for colour
 * and motion have no effect on those.
 */
import {area, box, disc, ink, placed, strokes, type Drawing} from './drawing'
import type {Entry} from './draw'
import {objects} from './objects'

const {navy, sky, white, amber, green, text, grey, silver} = ink

/* The home as a picture of 375 by 261, in layers: the house, the devices beside it, and the energy flows. */
const panel = (x: number) =>
  strokes(`M${x + 14} 34v12M${x + 46} 34v12`, grey, 3) +
  area(`M${x} 36 ${x + 18} 2h50L${x + 50} 36z`, '#142a6b') +
  strokes(`M${x + 9} 19h50M${x + 17} 36l18-34M${x + 33} 36l18-34`, sky, 1.5)
/**
 * The bars cross at the middle of the glass: for 130, 72, 46, 40 they lie at x 153 and y 92.
 */
const windowPane = (x: number, y: number, width: number, height: number, glass: string) =>
  box(x, y, width, height, 4, glass) +
  strokes(`M${x + width / 2} ${y}v${height}M${x} ${y + height / 2}h${width}`, white, 2.5)
/**
 * Later shapes cover earlier ones. The legs of the panels end at y 46, behind the roof that starts
 * at 44, so the roof must follow them. The unlit house passes its own greys.
 */
const house = (walls: string, glass: string, ground: string): Drawing => [
  375,
  261,
  `<ellipse cx="188" cy="228" rx="180" ry="30" fill="${ground}"/>` +
    panel(92) +
    panel(160) +
    box(112, 54, 196, 174, 4, walls) +
    box(112, 128, 196, 6, 0, '#0c122d14') +
    box(96, 44, 228, 13, 4, navy) +
    windowPane(130, 72, 46, 40, glass) +
    windowPane(232, 84, 60, 40, glass) +
    box(160, 152, 40, 76, 3, grey) +
    disc(193, 192, 3, amber) +
    windowPane(226, 150, 34, 30, glass) +
    box(246, 194, 24, 28, 4, silver) +
    disc(258, 204, 6, white) +
    strokes('M258 222v14h74V150M318 160h28', text, 2.5),
]
const batteryBox =
  box(8, 0, 48, 92, 9, white) +
  box(8, 0, 48, 92, 9, '#cfd9ea') +
  box(17, 12, 30, 5, 2.5, green) +
  area('M35 34 22 56h9l-2 18 15-24h-9z', green)
/**
 * Centred on x 32 like the battery, so that both fit the same place. In the wave, `s` mirrors the
 * handle of the first arch, which turns the second half downwards.
 */
const inverterBox =
  box(4, 14, 56, 66, 8, '#cfd9ea') +
  box(12, 24, 40, 20, 3, navy) +
  strokes('M18 34c4-8 8-8 12 0s8 8 12 0', green, 3) +
  disc(20, 60, 4, green) +
  disc(34, 60, 4, amber)
/**
 * Scaled by 0.8, the battery ends at x 106.8 and the inverter at 110, just left of the wall at
 * 112.
 */
const standing = (svg: string): Drawing => [375, 261, placed(62, 140, 0.8, svg)]

/**
 * Names and paths match by position. `sun` and `store` both end at 180 144, where `home` begins,
 * and `home` ends at 258 144. `drawn` and `fed` cover the same line in opposite directions; their
 * strings must differ, because `flow` recognises `fed` by comparison and paints it amber.
 */
const [sun, home, store, drawn, fed] = [
  'M146 46v98h34',
  'M180 144h78',
  'M104 176h42v-32h34',
  'M258 192v-48',
  'M258 144v48',
]
/** Dots that move along the paths of the energy. */
const flow = (...ways: string[]): Drawing => [
  375,
  261,
  ways.map(way => `<path d="${way}" fill="none" stroke="${white}" stroke-width="6" stroke-linecap="round"/>`).join(''),
  {
    svg: ways
      .map(
        way =>
          `<path d="${way}" fill="none" stroke="${way === fed ? amber : green}" stroke-width="6" stroke-linecap="round" stroke-dasharray="0.1 11"/>`,
      )
      .join(''),
    motion: 'fade',
  },
]

/** A green valley. Each tree is given by the position of its foot. */
const valley = (width: number, height: number, trees: [x: number, y: number, scale: number][]): Drawing => {
  // The hills start at shares of the height, 96.8 and 126.72 for 176, but their curves rise by
  // fixed amounts. Trees come last, later ones in front. The foot is at 50 92 in the tree's own
  // grid: for 150, 128, 0.4 the tree is moved to 130 91.2.
  const [far, near] = [height * 0.55, height * 0.72]
  return [
    width,
    height,
    box(0, 0, width, height, 0, '#0c8a6a') +
      disc(width * 0.24, height * 0.3, Math.min(width, height) * 0.13, '#ffd27a') +
      area(`M0 ${far}q${width / 4} -60 ${width / 2} -10t${width / 2} -20V${height}H0z`, '#0fa05f') +
      area(`M0 ${near}q${width / 3} -46 ${width * 0.6} 0t${width * 0.4} -8V${height}H0z`, '#12b76a') +
      trees.map(([x, y, scale]) => placed(x - 50 * scale, y - 92 * scale, scale, objects.tree!)).join(''),
  ]
}
/**
 * Unlike the trees, these positions are the origin of the leaf's grid, not a foot. `as const`
 * keeps each row a tuple of three numbers instead of a plain array.
 */
const leaves = [
  [70, 150, 0.3],
  [290, 110, 0.42],
  [230, 210, 0.26],
] as const

/** Solar energy at home, and offsetting emissions. */
export const pictures: Record<string, Entry> = {
  onboarding_01: 'scene house solar floating',
  onboarding_02: 'scene phone chart floating',
  onboarding_03: 'scene inverter battery check floating',
  casa_encendida: house('#fff4dc', '#ffcf5c', '#dff3e6'),
  bateria: standing(batteryBox),
  inversor: standing(inverterBox),
  house_icon: 'object house',
  house_off: house('#d5dbe8', '#8f9bb3', '#e3e7ef'),
  helvo_register: 'scene solar house',
  // from the battery or the panels to the house; and from or to the grid
  flow_1: flow(store, home, drawn),
  flow_2: flow(store, home),
  flow_3: flow(store, home, fed),
  flow_4: flow(sun, home, drawn),
  flow_5: flow(sun, home),
  flow_6: flow(sun, home, fed),
  // emissions
  bottle_eco_illustration: 'object bottle',
  tree_eco_illustration: 'object tree',
  meat_eco_illustration: 'object steak',
  icon_tooltip_header_footprint: 'circle-question-mark',
  icon_tooltip_card_footprint: 'info green',
  icon_usd_card_footprint: 'circle-dollar-sign green',
  animacion_onboarding: 'scene earth leaf tree floating',
  how_it_works: 'scene car leaf',
  image_modal_activate_footprint: valley(375, 176, [
    [150, 128, 0.4],
    [290, 132, 0.5],
    [205, 158, 0.9],
  ]),
  transicion_perfil_activo_huella: [
    ...(valley(375, 667, [
      [84, 440, 0.9],
      [310, 430, 1.1],
      [190, 540, 2.4],
    ]) as [number, number, string]),
    {svg: leaves.map(([x, y, scale]) => placed(x, y, scale, objects.leaf!)).join(''), motion: 'float'},
  ],
  tu_aporte_activated_footprint: 'scene tree coin',
  icon_leaf_footprint: 'leaf green',
  icon_fuel_footprint: 'fuel green',
  icon_fidelidad_footprint: 'leaf green',
  contribution_hand_footprint: 'object leaf heart',
}
