/*
 * The page numbers of an infinite carousel have no limits: of three pages, -1 shows the third, and 3 the first again.
 */

/** Returns the index of the item that a page shows. */
export function itemOfPage(page: number, itemCount: number) {
  return itemCount > 0 ? ((page % itemCount) + itemCount) % itemCount : 0
}

/** Returns the next or previous page. In a finite carousel the last page is followed by the first. */
export function neighbour(page: number, step: 1 | -1, itemCount: number, isCircle: boolean) {
  return isCircle ? page + step : itemOfPage(page + step, itemCount)
}

/**
 * Returns the page after a drag: the next one if the drag was long (`dragged`, in pages) or fast (`speed`, in points
 * per millisecond).
 */
export function pageAfterDrag(page: number, dragged: number, speed: number, itemCount: number, isCircle: boolean) {
  const step = Math.abs(speed) > 0.4 ? Math.sign(speed) : Math.abs(dragged) > 0.4 ? Math.sign(dragged) : 0
  const target = page + step
  return isCircle ? target : Math.min(itemCount - 1, Math.max(0, target))
}
