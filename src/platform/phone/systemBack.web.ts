/** A browser's back is a step in its history, which the navigation follows by itself. */
export function onSystemBack(_handle: () => boolean): () => void {
  return () => {}
}

/**
 * A browser has taken the step before the app hears of it, and the navigation is about to take it back. What opened before
 * that would stand in the history in the place of the screen itself.
 */
export function inPlaceOfStep(act: () => unknown): void {
  if (window.event?.type !== 'popstate') return void act()
  window.addEventListener('popstate', () => setTimeout(act), {once: true})
}
