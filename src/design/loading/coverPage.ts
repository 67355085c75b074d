import type {ReactNode} from 'react'
import {pageInFront} from '../pageHandle'
import {ask} from '../questions'

/**
 * Covers the current page while a task runs whose result is shown there. If the user opens another page meanwhile, the
 * promise resolves when they return to this one. Returns `undefined` if they have closed it.
 */
export async function coverPage<Outcome>(
  draw: () => ReactNode,
  run: () => Promise<Outcome>,
): Promise<{outcome: Outcome} | undefined> {
  const page = pageInFront()
  const cover = ask(draw, 'page')
  const outcome = await run()
  const isHere = await page.isBackInFront()
  cover.close()
  return isHere ? {outcome} : undefined
}
