/** Does nothing: in a browser, back is a step in the history. */
export function onSystemBack(_handle: () => boolean): () => void {
  return () => {}
}
