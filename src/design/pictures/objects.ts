/*
 * Builds flat pictures as strings of SVG markup, joined with + from small shape calls and a few
 * raw tags. SVG paints in document order, so the order of the operands is the stacking order: a
 * later term covers an earlier one, and swapping two terms can hide a part. Colours and shared
 * parts feed small helpers, whose output is joined into the finished entries of two exported
 * lookup tables. All of it is worked out once, while the module loads, so each constant and arrow
 * function has to stand above the table that uses it.
 */
import {area, box, disc, ink, placed, strokes, turned} from './drawing'
import {card, coin, phone, pump, shopping, store, zezLetters} from './start'

/**
 * These are colour values, put straight into fill and stroke attributes. Note that text is a
 * colour too, not wording: it paints tyres, short hair, eyes and mouths. Both tables draw on the
 * same palette, so changing one value in ink recolours many objects and badges at once.
 */
const {blue, bright, sky, ice, mist, navy, silver, white, amber, green, red, coral, violet, skin, tan, text} = ink
/**
 * The highlight on the stacked coins. Each coin is an amber bar 11 high, and this colour fills a
 * strip 3 high that starts 2 lower: for y = 74 the coin covers 74 to 85 and the strip 76 to 79.
 * The strip has to follow its coin in the string, or the amber would cover it.
 */
const gold = '#ffcc66'
/**
 * Shares its name with a key of the objects table, but the two do not clash: a property key
 * creates no variable, so inside the table a bare leaf still means this colour. The wallet,
 * battery, tree and earth entries use it, among others.
 */
const leaf = '#2fc884'
/**
 * Fills the hubs that wheels draws, so changing it alters every vehicle and the cart, as well as
 * the casing of the inverter.
 */
const steel = '#cfd9ea'
/**
 * Used for the trunk of the tree and the band on the coffee cup. The handshake entry writes the
 * same hex value out by hand, so a change here does not reach it.
 */
const wood = '#8a5a3b'

/**
 * An open path for strokes, not for area, since a fill would close the curves into blobs. It sits
 * in a box of 24 around the centre 12,12. The bar runs from y = 3 to 21. Each bend is a half
 * circle, because its end lies 5.4 away, exactly twice the radius of 2.7, which takes the curve
 * from y = 7 to 12.4 and then to 17.8. The cash entry shifts it by 34,42, which moves the centre
 * to 46,54, the middle of the pale disc under it.
 */
const dollar = 'M12 3v18M16.5 7H10a2.7 2.7 0 0 0 0 5.4h4a2.7 2.7 0 0 1 0 5.4H7'
/**
 * Draws two equal wheels at the same height. left and right are the centres, not the outer edges,
 * and y is the height of the axles, so the wheels reach down to y + radius: the car passes 73 and
 * 10 and touches the ground at 83. The hub is 45 percent of the radius, 4.5 in that case, and
 * follows its tyre so that it stays visible. join('') matters, because turning the array into a
 * string directly would put commas into the markup.
 */
const wheels = (left: number, right: number, y: number, radius = 9) =>
  [left, right].map(x => disc(x, y, radius, text) + disc(x, y, radius * 0.45, steel)).join('')
/**
 * Rows of bars that stand in for text, one for each width, with x and y as the top left corner of
 * the first. Rows are 10 apart and 4.5 high, which leaves gaps of 5.5. The receipt starts at y =
 * 40 with three widths, so its rows lie at 40, 50 and 60, and the separate boxes at 70 continue
 * the same rhythm. Adding a width there would draw over those boxes. An empty list gives an empty
 * string.
 */
const lines = (x: number, y: number, widths: number[], fill = sky) =>
  widths.map((width, row) => box(x, y + row * 10, width, 4.5, 2, fill)).join('')
/**
 * A white shape with a pale outline, which keeps it visible on a white ground. The stroke is
 * centred on the path, so it reaches 1.25 beyond the given coordinates. The path should end in z:
 * a fill closes itself, but the outline would stay open on the last side. In the receipt, the torn
 * hem is eight steps of 7 to the left, 56 in all, the same as the width of the top edge, so z
 * closes with a straight left side.
 */
const sheet = (path: string) =>
  `<path d="${path}" fill="${white}" stroke="${sky}" stroke-width="2.5" stroke-linejoin="round"/>`
/**
 * Bust seen from the front. hair is finished markup, while body is only the colour of the
 * shoulders. The neck starts at y = 56, above the chin at 59, so the head overlaps it without a
 * gap. Hair comes after the head to cover the scalp, but before the eyes and mouth so that it
 * cannot hide them. The attendant's cap and the agent's headset are added after this call at fixed
 * coordinates that fit a head of radius 19 around 50,40; moving or resizing the head means
 * adjusting them and both hair shapes too.
 */
const person = (hair: string, body: string) =>
  area('M14 96c0-20 14-31 36-31s36 11 36 31z', body) +
  area('M41 56h18v12c0 5-4 9-9 9s-9-4-9-9z', '#e59f72') +
  disc(50, 40, 19, skin) +
  hair +
  disc(43, 42, 1.8, text) +
  disc(57, 42, 1.8, text) +
  strokes('M45 49c3 3 7 3 10 0', text, 1.8)
/**
 * Fitted to the head in person. The outline goes from 29,40 over the top to 71,40, so it overhangs
 * the head, which spans 31 to 69, by 2 on each side and no skin shows beside it. The lower edge
 * comes back through 64,29 and 36,30, which leaves the hairline about 10 above the top of the
 * eyes. Four entries share this one string, among them people, where it is scaled along with the
 * rest of the figure.
 */
const shortHair = area('M29 40C27 20 40 15 52 16c13 0 21 9 19 24-4-3-6-7-7-11-9 4-22 4-28 1-1 4-3 8-7 10z', text)
/**
 * One closed shape with a notch for the face, needed because person paints hair over the head. The
 * strands hang to about y = 62, just below the chin, and their inner edges lie near x = 39 and 62,
 * so the eyes at 43 and 57 stay in the opening. In people this figure is joined second and
 * therefore stands in front. Its shift of -10 is not a slip past the edge: at scale 0.84 the left
 * shoulder at x = 14 lands at 14 * 0.84 - 10 = 1.76, still inside the grid.
 */
const longHair = area(
  'M28 62c-3-14-3-26 1-34 5-11 34-15 42 0 4 8 4 20 1 34-5 1-8 0-10-3V34c-8 2-17 1-23-3-1 10-1 19 0 28-2 3-6 4-11 3z',
  '#5b2e1f',
)
/**
 * Held in a constant because two entries use it: id as it is, and scannedId scaled to 0.76 inside
 * a viewfinder frame. The shift of 12 there keeps it centred, as 50 * 0.76 + 12 = 50. The white
 * box starts 10 lower than the blue one and ends at the same y = 82, so only a blue header strip
 * remains. The outline is inset by 1.2, about half its stroke of 2.5, to keep its outer edge on
 * that of the card. The amber bar at y = 72 takes the place of a fourth row after 42, 52 and 62.
 */
const id =
  box(6, 20, 88, 62, 8, blue) +
  box(6, 30, 88, 52, 8, white) +
  `<rect x="7.2" y="21.2" width="85.6" height="59.6" rx="7" fill="none" stroke="${blue}" stroke-width="2.5"/>` +
  box(15, 40, 26, 32, 4, ice) +
  disc(28, 51, 7, skin) +
  area('M17 70c1-8 5-11 11-11s10 3 11 11z', blue) +
  lines(49, 42, [36, 28, 32]) +
  box(49, 72, 14, 4, 2, amber)
/**
 * A gable roof with its tip at 50,8 and a straight edge 6 high at the eaves, from y = 42 to 48.
 * The house draws it after the walls and the chimney, and that order is needed: the walls start at
 * y = 44 and tuck under the eaves, and the chimney runs from 16 to 38, so its foot vanishes behind
 * the slope, which lies at about y = 21 to 29 there. The eaves overhang the walls by 12 on each
 * side.
 */
const pitch = (fill: string) => area('M50 8 92 42v6H8v-6z', fill)

/** Objects on a grid of 100, in one flat style. Scenes are composed of them. */
export const objects: Record<string, string> = {
  phone,
  card,
  coin,
  pump,
  store,
  shopping,
  wallet:
    turned(-6, box(20, 14, 56, 30, 4, leaf) + disc(48, 28, 7, '#c9f5e1')) +
    box(10, 28, 78, 56, 10, blue) +
    box(10, 38, 78, 3, 0, bright) +
    box(60, 46, 32, 20, 10, navy) +
    disc(71, 56, 4.5, amber),
  coins:
    [74, 62, 50].map(y => box(12, y, 44, 11, 5.5, amber) + box(16, y + 2, 36, 3, 1.5, gold)).join('') +
    [74, 62, 50, 38, 26].map(y => box(50, y, 40, 11, 5.5, amber) + box(54, y + 2, 32, 3, 1.5, gold)).join(''),
  cash: turned(
    -7,
    box(10, 24, 80, 44, 6, '#0e9a58') +
      box(6, 32, 80, 44, 6, leaf) +
      disc(46, 54, 12, '#c9f5e1') +
      placed(34, 42, 1, strokes(dollar, '#0e9a58', 2.2)) +
      disc(16, 42, 3, '#c9f5e1') +
      disc(76, 66, 3, '#c9f5e1'),
  ),
  receipt:
    sheet('M22 6h56v84l-7-5-7 5-7-5-7 5-7-5-7 5-7-5-7 5z') +
    disc(50, 23, 9, blue) +
    strokes('m46 23 3 3 5-6', white, 2.2) +
    lines(32, 40, [36, 28, 36]) +
    box(32, 70, 16, 5, 2.5, amber) +
    box(54, 70, 14, 5, 2.5, navy),
  paper: sheet('M20 7h42l18 18v68H20z') + area('M62 7v18h18z', sky) + lines(30, 36, [40, 40, 28, 40, 22]),
  car:
    area(
      'M6 64c0-8 4-11 11-12l9-2 12-15c3-3 6-4 10-4h15c5 0 8 1 11 5l9 13c8 1 11 6 11 13v6c0 3-2 4-4 4H10c-3 0-4-1-4-4z',
      blue,
    ) +
    area('M34 49l9-11c1-1 3-2 5-2h4v13zM57 36h7c3 0 4 1 6 3l6 10H57z', '#cfe0ff') +
    box(86, 56, 8, 5, 2.5, amber) +
    box(6, 58, 7, 5, 2.5, red) +
    wheels(28, 73, 73, 10),
  box:
    area('M12 34 50 20l38 14v44L50 92 12 78z', tan) +
    area('M50 48 88 34v44L50 92z', '#cf8a42') +
    area('M12 34 50 20l38 14-38 14z', '#f6c587') +
    area('m30 27 38 14v14l-8-5V44L22 30.500z', white),
  bag:
    area('M20 24h60l6 62a6 6 0 0 1-6 7H20a6 6 0 0 1-6-7z', violet) +
    area('M20 24h60l1 11H19z', '#4c33d4') +
    area('M38 70a9 9 0 0 1 1-18 13 13 0 0 1 24-1 10 10 0 0 1 1 19z', white) +
    strokes('M38 30v-6a12 12 0 0 1 24 0v6', text, 4),
  scooter:
    strokes('M70 30h-8M70 30l12 44M18 66c0-14 10-20 22-20h6l6 20h18c0-10 4-16 8-20', navy, 6) +
    area('M14 66c0-14 9-21 24-21h8l7 21z', coral) +
    box(10, 18, 34, 28, 5, amber) +
    area('m27 25 2.4 5 5.6.7-4 4 1 5.5-5-2.6-5 2.6 1-5.5-4-4 5.6-.7z', white) +
    wheels(22, 82, 76, 11),
  truck:
    box(4, 28, 56, 44, 5, violet) +
    area('M62 40h16c3 0 5 1 7 4l9 13c1 1 2 3 2 5v10H62z', blue) +
    area('M68 46h9c1 0 2 1 3 2l6 9H68z', '#cfe0ff') +
    area('M22 58a7 7 0 0 1 1-14 10 10 0 0 1 18 0 7 7 0 0 1 1 14z', white) +
    box(4, 70, 92, 5, 2, navy) +
    wheels(24, 76, 76, 10),
  man: person(shortHair, blue),
  woman: person(longHair, violet),
  attendant:
    person(shortHair, blue) +
    area('M29 33c0-14 9-20 21-20s21 6 21 20z', navy) +
    box(26, 30, 50, 6, 3, amber) +
    box(58, 80, 16, 7, 2, white),
  agent:
    person(shortHair, blue) +
    strokes('M29 42a21 21 0 0 1 42 0', navy, 5) +
    box(24, 38, 9, 16, 4, amber) +
    box(67, 38, 9, 16, 4, amber) +
    strokes('M71 54c0 6-5 9-13 9', navy, 3.5) +
    disc(57, 63, 3.5, navy),
  people: placed(38, 4, 0.72, person(shortHair, navy)) + placed(-10, 14, 0.84, person(longHair, coral)),
  sad:
    disc(50, 50, 40, amber) +
    disc(36, 42, 4.5, text) +
    disc(64, 42, 4.5, text) +
    strokes('M34 68c8-10 24-10 32 0', text, 4.5),
  hand:
    turned(14, box(34, 4, 46, 62, 6, blue) + box(42, 12, 30, 8, 2, sky) + box(42, 26, 10, 8, 2, amber)) +
    area('M22 100V72c0-16 8-26 20-32 6-3 11 3 8 8l-8 14h30c10 0 14 6 14 14v24z', skin) +
    [0, 1, 2].map(row => box(58, 50 + row * 11, 30, 10, 5, skin)).join('') +
    strokes('M62 60.5h22M62 71.5h22', '#e59f72', 1.5) +
    box(16, 88, 72, 14, 3, navy),
  lock:
    strokes('M32 46V32a18 18 0 0 1 36 0v14', navy, 8) +
    box(18, 44, 64, 48, 10, blue) +
    disc(50, 64, 7, white) +
    box(47, 66, 6, 14, 3, white),
  shield:
    area('M50 6c12 9 24 13 36 13v27c0 24-15 39-36 48C29 85 14 70 14 46V19C26 19 38 15 50 6z', blue) +
    area('M50 6c12 9 24 13 36 13v27c0 24-15 39-36 48z', navy) +
    strokes('m35 49 11 11 20-22', white, 7),
  map:
    area('M8 26l28-10v64L8 90z', '#d5f2e4') +
    area('M36 16l28 10v64L36 80z', '#bfe8d4') +
    area('M64 26l28-10v64L64 90z', '#d5f2e4') +
    strokes('M8 66c20-4 26-20 42-18s24 12 42 2', white, 6) +
    area('M54 10a18 18 0 0 0-18 18c0 13 18 30 18 30s18-17 18-30a18 18 0 0 0-18-18z', blue) +
    disc(54, 28, 7, white),
  pin:
    `<ellipse cx="50" cy="90" rx="20" ry="5" fill="${sky}"/>` +
    area('M50 6a30 30 0 0 0-30 30c0 22 30 52 30 52s30-30 30-52A30 30 0 0 0 50 6z', blue) +
    disc(50, 36, 12, white),
  calendar:
    box(12, 16, 76, 74, 9, white) +
    `<path d="M14 40h72v42a7 7 0 0 1-7 7H21a7 7 0 0 1-7-7z" fill="${mist}" stroke="${sky}" stroke-width="2.5"/>` +
    area('M12 26c0-6 4-10 10-10h56c6 0 10 4 10 10v14H12z', blue) +
    [30, 70].map(x => box(x - 3, 8, 6, 16, 3, navy)).join('') +
    [0, 1, 2, 3, 4, 5, 6, 7]
      .map(i => box(22 + (i % 4) * 15, 50 + Math.floor(i / 4) * 17, 10, 10, 3, i === 5 ? amber : sky))
      .join(''),
  clock:
    disc(50, 50, 42, navy) +
    disc(50, 50, 34, white) +
    strokes('M50 28v22l15 10', blue, 6) +
    disc(50, 50, 4, amber) +
    strokes('M50 20v2M50 78v2M20 50h2M78 50h2', silver, 4),
  glass:
    strokes('m64 64 24 24', navy, 12) +
    disc(42, 42, 34, blue) +
    disc(42, 42, 25, '#dce8ff') +
    strokes('M28 40a15 15 0 0 1 12-13', white, 5),
  id,
  mail:
    box(8, 22, 84, 58, 8, blue) +
    area('M10 28 50 58l40-30v46a6 6 0 0 1-6 6H16a6 6 0 0 1-6-6z', sky) +
    area('M12 24h76L50 54z', white) +
    strokes('M11 27l39 29 39-29', blue, 3),
  gift:
    box(14, 44, 72, 46, 5, blue) +
    box(8, 30, 84, 18, 5, bright) +
    box(43, 30, 14, 60, 0, amber) +
    strokes('M50 30C36 30 28 24 31 16s17-4 19 14c2-18 16-22 19-14s-5 14-19 14z', amber, 5),
  ticket: turned(
    -10,
    area('M8 30h84v14a8 8 0 0 0 0 16v14H8V60a8 8 0 0 0 0-16z', amber) +
      strokes('M66 36v4M66 48v4M66 60v4', white, 3.5) +
      strokes('m24 62 22-22', text, 4.5) +
      disc(27, 43, 4.5, text) +
      disc(44, 60, 4.5, text),
  ),
  blank:
    area('M6 18h88v22a10 10 0 0 0 0 20v22H6V60a10 10 0 0 0 0-20z', amber) +
    strokes('M76 26v6M76 44v6M76 62v6', white, 4),
  cart:
    strokes('M6 18h10l12 48h46', navy, 6) +
    area('M20 28h72l-9 32H28z', blue) +
    strokes('M40 30l3 28M56 30v28M73 30l-3 28M24 44h64', sky, 2.5) +
    wheels(36, 70, 80, 8),
  handshake:
    box(2, 34, 22, 34, 4, blue) +
    box(76, 34, 22, 34, 4, coral) +
    area('M22 38c8-3 16-4 24-2l-8 12c6 6 14 2 18-4l22 18-6 12-8 6-10 2-12-4-20-16z', skin) +
    area('M78 38c-8-3-20-6-30-2L36 50c4 6 12 4 18-2l20 15 4-1z', '#8a5a3b') +
    strokes('M50 78l-8-7M60 76l-9-8M68 70l-9-8', '#e59f72', 2),
  flask:
    area('M38 8h24v6h-3v24l23 40c4 8-1 14-8 14H26c-7 0-12-6-8-14l23-40V14h-3z', white) +
    `<path d="M41 12v26L18 78c-4 8 1 13 8 13h48c7 0 12-5 8-13L59 38V12M36 11h28" fill="none" stroke="${navy}" stroke-width="4" stroke-linecap="round"/>` +
    area('M32 58h36l12 21c3 5 0 9-6 9H26c-6 0-9-4-6-9z', coral) +
    disc(44, 74, 4, white) +
    disc(58, 68, 3, white),
  transit: turned(
    -8,
    box(8, 25, 84, 53, 8, amber) +
      placed(24, 60, 1, area(zezLetters, text)) +
      strokes('M72 34a9 9 0 0 1 0 12M78 31a14 14 0 0 1 0 18', white, 3),
  ),
  house:
    box(20, 44, 60, 46, 3, white) +
    box(20, 44, 60, 46, 3, mist) +
    box(66, 16, 10, 22, 2, navy) +
    pitch(blue) +
    box(42, 60, 18, 30, 2, amber) +
    box(26, 56, 12, 12, 2, sky) +
    box(64, 56, 12, 12, 2, sky),
  solar:
    disc(76, 24, 13, amber) +
    strokes('M76 3v4M76 41v4M55 24h4M93 24h4M61 9l3 3M91 9l-3 3M91 39l-3-3', amber, 3.5) +
    area('M22 44h56l14 36H8z', navy) +
    strokes('M19 56h62M14 68h72M40 45l-6 34M60 45l6 34', sky, 2.5) +
    box(46, 80, 8, 12, 0, silver) +
    box(34, 90, 32, 5, 2.5, silver),
  battery:
    box(20, 14, 60, 78, 10, navy) +
    box(38, 6, 24, 10, 4, navy) +
    box(27, 21, 46, 64, 6, '#d9f7e8') +
    box(27, 45, 46, 40, 6, leaf) +
    area('M54 32 36 60h12l-3 19 19-29H52z', white),
  inverter:
    box(14, 12, 72, 70, 8, white) +
    box(14, 12, 72, 70, 8, steel) +
    box(24, 22, 52, 24, 4, navy) +
    strokes('M32 34c5-10 10-10 15 0s10 10 15 0', leaf, 3.5) +
    disc(32, 62, 5, leaf) +
    disc(48, 62, 5, amber) +
    strokes('M32 82v12M50 82v12M68 82v12', text, 4),
  leaf: area('M16 84C4 40 34 12 88 12c4 48-22 80-60 70z', leaf) + strokes('M10 94c14-30 32-46 56-58', '#0e8a50', 5),
  tree:
    box(45, 60, 10, 34, 4, wood) +
    disc(50, 34, 28, leaf) +
    disc(30, 50, 18, '#1fae6c') +
    disc(70, 50, 18, '#1fae6c') +
    disc(42, 28, 5, '#8fe6bd'),
  earth:
    disc(50, 50, 42, bright) +
    area(
      'M22 26c10-8 22-8 26-2s-4 10 0 16-2 12-10 12-6 10-12 10-14-8-18-14c0-8 6-16 14-22zM60 44c8-6 20-4 30 2 2 20-10 36-22 38-8-4-4-12-8-20s-6-14 0-20zM62 12c8 2 16 8 20 14-8 4-18 2-22-4-2-4-1-8 2-10z',
      leaf,
    ),
  charger:
    box(18, 8, 46, 82, 10, green) +
    box(25, 17, 32, 22, 4, white) +
    area('M45 46 30 68h10l-3 14 16-22H43z', white) +
    box(12, 87, 58, 7, 3.5, navy) +
    strokes('M64 46h6a6 6 0 0 1 6 6v18a6 6 0 0 0 12 0V40', text, 4.5) +
    box(81, 26, 14, 16, 4, navy) +
    strokes('M85 26v-7M91 26v-7', navy, 3),
  plug:
    strokes('M36 10v20M64 10v20', navy, 8) +
    area('M22 30h56v14a28 28 0 0 1-56 0z', green) +
    strokes('M50 70v12c0 8 10 12 20 10', navy, 7),
  bank:
    area('M50 8 92 32v8H8v-8z', blue) +
    disc(50, 27, 5.5, amber) +
    [18, 38, 54, 74].map(x => box(x, 44, 9, 32, 2, sky)).join('') +
    box(10, 78, 80, 6, 2, navy) +
    box(5, 86, 90, 7, 3, navy),
  qr:
    box(10, 10, 80, 80, 10, white) +
    `<rect x="11" y="11" width="78" height="78" rx="9" fill="none" stroke="${sky}" stroke-width="2.5"/>` +
    [
      [20, 20],
      [58, 20],
      [20, 58],
    ]
      .map(
        ([x, y]) =>
          box(x!, y!, 22, 22, 5, navy) + box(x! + 5, y! + 5, 12, 12, 2, white) + box(x! + 8, y! + 8, 6, 6, 1, blue),
      )
      .join('') +
    [
      [48, 20],
      [48, 32],
      [20, 48],
      [32, 48],
      [48, 48],
      [60, 48],
      [72, 48],
      [56, 58],
      [66, 66],
      [74, 74],
      [56, 74],
      [46, 66],
    ]
      .map(([x, y]) => box(x!, y!, 7, 7, 1.5, navy))
      .join(''),
  barcode:
    box(8, 20, 84, 60, 8, white) +
    `<rect x="9" y="21" width="82" height="58" rx="7" fill="none" stroke="${sky}" stroke-width="2.5"/>` +
    [
      [18, 4],
      [25, 2],
      [30, 6],
      [39, 2],
      [44, 4],
      [51, 2],
      [56, 6],
      [65, 4],
      [72, 2],
      [77, 5],
    ]
      .map(([x, width]) => box(x!, 31, width!, 38, 0, navy))
      .join(''),
  bus:
    box(14, 10, 72, 74, 10, amber) +
    box(21, 20, 58, 32, 5, '#cfe0ff') +
    strokes('M50 20v32', amber, 3) +
    box(34, 12, 32, 5, 2.5, text) +
    disc(26, 66, 5, white) +
    disc(74, 66, 5, white) +
    box(38, 62, 24, 8, 3, '#d98a00') +
    box(20, 82, 14, 12, 3, text) +
    box(66, 82, 14, 12, 3, text),
  barrier:
    box(10, 40, 18, 52, 4, navy) +
    disc(19, 40, 8, amber) +
    `<g transform="rotate(-24 19 40)">${box(12, 35, 84, 10, 5, white)}${[28, 48, 68].map(x => box(x, 35, 10, 10, 0, red)).join('')}<rect x="12" y="35" width="84" height="10" rx="5" fill="none" stroke="${red}" stroke-width="2"/></g>` +
    box(4, 90, 92, 4, 2, silver),
  bell:
    area('M50 12c-18 0-28 13-28 30 0 20-10 24-10 34h76c0-10-10-14-10-34 0-17-10-30-28-30z', amber) +
    box(45, 5, 10, 12, 5, '#d98a00') +
    area('M38 80h24a12 12 0 0 1-24 0z', navy) +
    strokes('M34 40c0-9 4-15 10-17', '#ffe0a3', 4),
  chat:
    area('M8 22a10 10 0 0 1 10-10h50a10 10 0 0 1 10 10v28a10 10 0 0 1-10 10H34L18 74V60a10 10 0 0 1-10-10z', blue) +
    area('M92 46v26a8 8 0 0 1-8 8v12L70 80H46a8 8 0 0 1-8-8V68h34a14 14 0 0 0 14-14V38a8 8 0 0 1 6 8z', amber) +
    [28, 43, 58].map(x => disc(x, 36, 4, white)).join(''),
  keypad:
    box(18, 6, 64, 88, 10, navy) +
    box(26, 14, 48, 14, 4, white) +
    [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11]
      .map(key => box(26 + (key % 3) * 17, 34 + Math.floor(key / 3) * 14, 14, 11, 3, key === 11 ? amber : sky))
      .join('') +
    strokes('M32 21h4M42 21h4M52 21h4M62 21h4', blue, 4),
  rocket:
    area('M50 4c18 12 24 32 18 58H32C26 36 32 16 50 4z', white) +
    area('M50 4c18 12 24 32 18 58H50z', ice) +
    area('M50 4c6 4 11 9 14 16H36C39 13 44 8 50 4z', coral) +
    disc(50, 38, 9, blue) +
    area('M32 48 16 66v14l18-10zM68 48l16 18v14L66 70z', navy) +
    area('M38 66h24c0 14-6 20-12 30-6-10-12-16-12-30z', amber),
  trophy:
    strokes('M28 20H12c0 18 8 26 20 28M72 20h16c0 18-8 26-20 28', '#d98a00', 6) +
    area('M26 10h48v26c0 16-10 26-24 26S26 52 26 36z', amber) +
    box(45, 60, 10, 18, 0, '#d98a00') +
    box(30, 76, 40, 14, 4, navy) +
    area('m50 20 4 9 10 1-7 7 2 10-9-5-9 5 2-10-7-7 10-1z', white),
  star:
    area('m50 6 13 28 31 4-23 21 6 31-27-15-27 15 6-31L6 38l31-4z', amber) +
    area('m50 6 13 28 31 4-23 21 6 31-27-15z', '#ff9f0a'),
  target:
    disc(46, 54, 38, blue) +
    disc(46, 54, 28, white) +
    disc(46, 54, 18, coral) +
    disc(46, 54, 7, white) +
    strokes('M46 54 84 16', text, 4.5) +
    area('M80 6l2 12 12 2-10 10-10-2-4-10z', amber),
  key: disc(32, 34, 24, amber) + disc(32, 34, 9, white) + strokes('m49 51 38 38M72 74l10-10M82 84l8-8', amber, 9),
  laptop:
    box(16, 16, 68, 50, 6, navy) +
    box(21, 21, 58, 40, 3, white) +
    box(28, 29, 24, 14, 3, blue) +
    lines(28, 47, [36], ice) +
    box(57, 29, 15, 14, 3, ice) +
    area('M6 68h88l-5 12a6 6 0 0 1-5 3H16a6 6 0 0 1-5-3z', silver),
  plane: area('M92 8 8 42l26 12z', sky) + area('M92 8 34 54v30l14-18z', blue) + area('M92 8 44 62l26 18z', bright),
  bottle:
    box(40, 5, 20, 10, 3, coral) +
    area('M42 15h16v12c0 6 12 10 12 22v38a8 8 0 0 1-8 8H38a8 8 0 0 1-8-8V49c0-12 12-16 12-22z', '#7cc7ff') +
    box(30, 52, 40, 22, 0, white) +
    area('M50 54s6 7 6 11a6 6 0 0 1-12 0c0-4 6-11 6-11z', bright),
  steak:
    area('M18 34C30 10 66 8 80 26s14 42-4 50-22-6-34 2-26 8-30-8 0-22 6-36z', '#d94b4b') +
    area('M24 38c10-18 38-20 50-6s8 28-4 32-18-4-30 2-18 4-20-6 0-14 4-22z', '#f47c7c') +
    disc(58, 40, 9, white) +
    disc(58, 40, 4, '#f5d0c0'),
  burger:
    area('M12 44c0-20 16-30 38-30s38 10 38 30z', tan) +
    [34, 50, 66]
      .map((x, i) => `<ellipse cx="${x}" cy="${i === 1 ? 24 : 32}" rx="3.5" ry="2" fill="#fff3dc"/>`)
      .join('') +
    area('M8 48h84c0 8-6 10-12 6s-12 6-18 0-12 6-18 0-12 6-18 0-18 4-18-6z', leaf) +
    box(12, 58, 76, 12, 6, '#7a3f22') +
    area('M20 58h60L66 68z', amber) +
    area('M12 73h76v5a12 12 0 0 1-12 12H24a12 12 0 0 1-12-12z', tan),
  coffee:
    strokes('M36 8c-5 6 5 8 0 14M52 8c-5 6 5 8 0 14', silver, 4) +
    strokes('M72 44h8a11 11 0 0 1 0 22h-8', coral, 6) +
    area('M16 32h58v34a20 20 0 0 1-20 20H36a20 20 0 0 1-20-20z', coral) +
    box(16, 32, 58, 9, 0, wood) +
    box(10, 89, 70, 5, 2.5, navy),
  hotdog: turned(
    -20,
    box(8, 28, 84, 24, 12, tan) +
      box(2, 38, 96, 22, 11, '#c8452f') +
      strokes('M14 48c6-8 10 8 16 0s10 8 16 0 10 8 16 0 10 8 16 0', amber, 4) +
      box(8, 52, 84, 22, 11, '#f6c587'),
  ),
  drink:
    strokes('M58 24 64 4h12', coral, 4.5) +
    box(22, 22, 56, 9, 4, navy) +
    area('M26 31h48l-6 58a6 6 0 0 1-6 5H38a6 6 0 0 1-6-5z', bright) +
    area('M28 50h44l-2 20H30z', white) +
    disc(50, 60, 6, coral),
  snack:
    area('M24 8c8 5 12-3 18 1s12-4 18 0 10 1 16-1v84c-6 3-10-3-16 0s-12-4-18 0-10-4-18 0z', amber) +
    box(24, 34, 52, 30, 0, coral) +
    disc(50, 49, 11, '#fff3dc') +
    strokes('M24 18h52M24 82h52', '#d98a00', 3),
  finger: placed(
    10,
    10,
    3.33,
    strokes(
      'M12 10a2 2 0 0 0-2 2c0 1-.1 2.5-.26 4M14 13.120c0 2.38 0 6.38-1 8.880M17.29 21.020c.12-.6.43-2.3.5-3.020M2 12a10 10 0 0 1 18-6M2 16h.01M21.8 16c.2-2 .131-5.354 0-6M5 19.500C5.5 18 6 15 6 12a6 6 0 0 1 .34-2M8.65 22c.21-.66.45-1.32.570-2M9 6.800a6 6 0 0 1 9 5.200v2',
      blue,
      1.9,
    ),
  ),
  // In the frame of a camera.
  face:
    placed(10, 11, 0.8, person(longHair, violet)) +
    strokes(
      'M8 30V17a9 9 0 0 1 9-9h13M70 8h13a9 9 0 0 1 9 9v13M92 70v13a9 9 0 0 1-9 9H70M30 92H17a9 9 0 0 1-9-9V70',
      blue,
      5,
    ),
  scannedId:
    placed(12, 11.3, 0.76, id) +
    strokes(
      'M4 32V23a9 9 0 0 1 9-9h13M74 14h13a9 9 0 0 1 9 9v9M96 68v9a9 9 0 0 1-9 9H74M26 86H13a9 9 0 0 1-9-9v-9',
      blue,
      5,
    ),
  scanner:
    strokes(
      'M10 30V16a6 6 0 0 1 6-6h14M70 10h14a6 6 0 0 1 6 6v14M90 70v14a6 6 0 0 1-6 6H70M30 90H16a6 6 0 0 1-6-6V70',
      blue,
      7,
    ) +
    placed(22, 22, 0.56, '') +
    box(26, 26, 48, 48, 6, navy) +
    [32, 40, 50, 56, 64].map((x, i) => box(x, 33, i % 2 ? 3 : 5, 34, 0, white)).join('') +
    box(4, 47, 92, 5, 2.5, coral),
  totem:
    box(28, 6, 44, 84, 8, violet) +
    box(34, 13, 32, 34, 4, white) +
    area('M42 34a5 5 0 0 1 1-10 7 7 0 0 1 13 0 5 5 0 0 1 1 10z', violet) +
    box(38, 54, 24, 6, 3, navy) +
    box(38, 66, 24, 14, 3, '#4c33d4') +
    box(18, 88, 64, 6, 3, navy),
  lockers:
    box(12, 10, 76, 82, 7, violet) +
    [
      [18, 16],
      [52, 16],
      [18, 41],
      [52, 41],
      [18, 66],
      [52, 66],
    ]
      .map(([x, y], i) => box(x!, y!, 30, 21, 3, i === 3 ? amber : '#8d76ff') + disc(x! + 25, y! + 11, 2, white))
      .join(''),
  building:
    box(18, 14, 40, 78, 4, blue) +
    box(56, 38, 28, 54, 4, navy) +
    [24, 40].flatMap(x => [22, 36, 50, 64].map(y => box(x, y, 11, 8, 2, sky))).join('') +
    [46, 60, 74].map(y => box(63, y, 14, 7, 2, amber)).join('') +
    box(8, 90, 84, 5, 2.5, silver),
  megaphone:
    area('M14 38h20L78 14v68L34 60H14a6 6 0 0 1-6-6V44a6 6 0 0 1 6-6z', blue) +
    area('M22 60h14l6 26H30z', navy) +
    box(76, 10, 9, 76, 4.5, amber) +
    strokes('M91 40v16', amber, 5),
  chart:
    box(10, 10, 80, 80, 10, white) +
    `<rect x="11" y="11" width="78" height="78" rx="9" fill="none" stroke="${sky}" stroke-width="2.5"/>` +
    box(22, 54, 12, 24, 3, sky) +
    box(42, 40, 12, 38, 3, blue) +
    box(62, 26, 12, 52, 3, amber),
  road:
    area('M38 10h24l26 80H12z', navy) +
    strokes('M50 16v10M50 38v12M50 64v16', white, 5) +
    strokes('M36 10 8 90M64 10l28 80', silver, 4),
}

/**
 * Expects a path drawn in a box of 24, whose centre 12,12 the shift of 8 moves to 20,20. The
 * check, for example, goes from 7,12.5 by 10.5,16 to 17,8.5 and ends up at 15,20.5, then 18.5,24,
 * then 25,16.5. The white disc reaches 3 beyond the coloured one and forms a ring that sets the
 * badge off from whatever lies behind it. Paths are stroked, not filled, so closed ones such as
 * bolt and heart appear as outlines. A segment of h.01 has almost no length and shows as a dot
 * only with round line caps.
 */
const mark = (fill: string, path: string) =>
  disc(20, 20, 20, white) + disc(20, 20, 17, fill) + placed(8, 8, 1, strokes(path, white, 3))

/** Status icons of 40 by 40. */
export const badges: Record<string, string> = {
  check: mark(green, 'm7 12.5 3.5 3.500L17 8.5'),
  cross: mark(red, 'M8 8l8 8M16 8l-8 8'),
  warn: mark(amber, 'M12 6v7M12 17.500h.01'),
  time: mark(amber, 'M12 6v6.500l4 2.5'),
  plus: mark(blue, 'M12 6v12M6 12h12'),
  minus: mark(blue, 'M6 12h12'),
  ask: mark(blue, 'M9 9a3 3 0 0 1 6 0c0 2.5-3 2.5-3 4.500M12 17.500h.01'),
  info: mark(blue, 'M12 11v6.500M12 7h.01'),
  percent: mark(coral, 'm7 17 10-10M8 8h.01M16 16h.01'),
  money: mark(green, 'M12 5v14M15.5 8H10a2 2 0 0 0 0 4h4a2 2 0 0 1 0 4H8'),
  bolt: mark(green, 'M13 5 7.5 13H12l-1 6 5.5-8H12z'),
  heart: mark(coral, 'M12 17.5 6.5 12a3.3 3.3 0 0 1 5.5-3.5 3.3 3.3 0 0 1 5.5 3.500z'),
  closed: mark(navy, 'M8 11.500h8v5.500H8zM9.5 11V9a2.5 2.5 0 0 1 5 0v2'),
  up: mark(green, 'M12 18V6M7 11l5-5 5 5'),
  down: mark(blue, 'M12 6v12M7 13l5 5 5-5'),
}
