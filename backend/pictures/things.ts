/*
 * Adds two drawings to the shared objects, again as strings in which later shapes cover earlier
 * ones. The shared ones are spread first, so an entry here replaces one of the same name. An
 * unknown name gives `undefined`.
 */
import {area, box, ink, strokes} from '@/design/pictures/drawing'
import {objects} from '@/design/pictures/objects'

const {white, amber, bright, navy} = ink

/** The app's objects, and some that only campaigns show. */
export const things: Record<string, string | undefined> = {
  ...objects,
  oil:
    box(52, 6, 20, 12, 3, navy) +
    area('M30 24c0-4 3-6 7-6h35c5 0 8 3 8 8v60a8 8 0 0 1-8 8H28a8 8 0 0 1-8-8V46z', amber) +
    area('M34 30h16v10H30z', white) +
    box(28, 52, 44, 28, 4, white) +
    area('M50 54s8 8 8 14a8 8 0 0 1-16 0c0-6 8-14 8-14z', navy),
  snow: strokes(
    'M50 8v84M14 29l72 42M86 29 14 71M50 24l-9-8M50 24l9-8M50 76l-9 8M50 76l9 8M28 37l-12 2M28 37l-2-12M72 63l12-2M72 63l2 12M72 37l12 2M72 37l2-12M28 63l-12-2M28 63l-2 12',
    bright,
    6,
  ),
}
