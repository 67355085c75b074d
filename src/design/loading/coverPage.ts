import type {ReactNode} from 'react'
import {pageInFront} from '../pageHandle'
import {ask, type Question} from '../questions'

/**
 * Covers the current page while a task runs whose result is shown there. If the user opens another page meanwhile, the
 * promise resolves when they return to this one. Returns `undefined` if they have closed it.
 *
 * A caller that has asked for the PIN names the `page` from before: a link may have opened another one since, which is
 * not covered.
 */
export async function coverPage<Outcome>(
  draw: () => ReactNode,
  run: () => Promise<Outcome>,
  page = pageInFront(),
): Promise<{outcome: Outcome} | undefined> {
  let cover: Question<void> | undefined
  let isRunning = true
  const begin = () => (cover = ask(draw, 'page'))
  if (page.isInFront) begin()
  else void page.isBackInFront().then(isOpen => isOpen && isRunning && begin())
  const outcome = await run()
  isRunning = false
  const isHere = await page.isBackInFront()
  cover?.close()
  return isHere ? {outcome} : undefined
}
