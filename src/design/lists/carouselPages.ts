/*
 * A carousel that runs in a circle counts its pages on without end, in both directions: page -1 of three shows the
 * third, page 3 the first again.
 */

/** Which item a page shows. */
export function itemOfPage(page: number, itemCount: number) {
  return itemCount > 0 ? ((page % itemCount) + itemCount) % itemCount : 0
}

/** The page after (or before) another one; without a circle the last is followed by the first. */
export function neighbour(page: number, step: 1 | -1, itemCount: number, isCircle: boolean) {
  return isCircle ? page + step : itemOfPage(page + step, itemCount)
}

/** Where a drag ends: a page further when it was long (in pages) or quick enough (in points a millisecond). */
export function pageAfterDrag(page: number, dragged: number, speed: number, itemCount: number, isCircle: boolean) {
  const step = Math.abs(speed) > 0.4 ? Math.sign(speed) : Math.abs(dragged) > 0.4 ? Math.sign(dragged) : 0
  const target = page + step
  return isCircle ? target : Math.min(itemCount - 1, Math.max(0, target))
}
