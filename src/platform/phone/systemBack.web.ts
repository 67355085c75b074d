/** Does nothing: in a browser, back is a step in the history, which React Navigation handles itself. */
export function onSystemBack(_handle: () => boolean): () => void {
  return () => {}
}

/**
 * Runs `act` instead of going back. The browser has already gone back, and React Navigation is about to restore the
 * history. `act` waits for that: a page opened earlier would replace the screen's entry in the history.
 */
export function inPlaceOfStep(act: () => unknown): void {
  if (window.event?.type !== 'popstate') return void act()
  window.addEventListener('popstate', () => setTimeout(act), {once: true})
}
