/** A browser's back is a step in its history, which the navigation follows by itself. */
export function onSystemBack(_handle: () => boolean): () => void {
  return () => {}
}
