import type {ReactNode} from 'react'
import {pageInFront} from '../pageHandle'
import {ask} from '../questions'

/**
 * Covers the page that the person is on while something runs whose end is told there. Whoever does something else meanwhile
 * hears of it when they are back; nothing comes once they have left the page.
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
