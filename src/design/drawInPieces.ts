import {startTransition} from 'react'

/**
 * Draws what `show` brings in pieces, so that fingers are heard meanwhile. Whatever else changes makes React begin anew:
 * after half a second it comes in one piece. The result is the end of that wait.
 */
export function drawInPieces(show: () => void): () => void {
  startTransition(show)
  const timer = setTimeout(show, 500)
  return () => clearTimeout(timer)
}
