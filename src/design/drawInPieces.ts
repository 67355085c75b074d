import {startTransition} from 'react'

/**
 * Renders an update as a React transition, so that the app keeps handling touches. Any other update makes React restart
 * it, so after half a second it is rendered without interruption. Returns a function that cancels that timer.
 */
export function drawInPieces(show: () => void): () => void {
  startTransition(show)
  const timer = setTimeout(show, 500)
  return () => clearTimeout(timer)
}
