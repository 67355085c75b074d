import {fetchPages} from '@/design/fetchPages'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {generateTransactionId} from '@/network/transactionId'
import {perUser} from '@/session/perUser'
import {pause} from '@/values/pause'
import {requestRouletteEvent, type Roulette} from './rouletteApi'

/** The roulette of the latest payment, from its request until the user sees it. */
const offer = perUser(() => ({roulette: undefined as Promise<Roulette | undefined> | undefined}))

/** Requests the roulette of a payment while its result is still on the screen. */
export function startRoulettePreload(origin: string, station: number | undefined, pesos: number): void {
  if (!station) return
  offer().roulette = requestRouletteEvent({eventId: generateTransactionId(), origin, station, pesos})
}

/** Once the user wants to go on, they wait for the response this long at most. */
const maxWaitMs = 2000

/**
 * Shows the roulette, if the payment has one, and then calls `goOn`. A user who leaves the wheel without a result
 * returns to the previous page, and `goOn` is not called. `label` is the text of the last button.
 */
export async function continueWithRoulette(label: string, goOn: () => unknown): Promise<void> {
  const asked = offer().roulette
  offer().roulette = undefined
  if (asked) {
    // A user who does not wait for the response continues without the wheel.
    const roulette = (await fetchOnPage(() => Promise.race([asked, pause(maxWaitMs)])))?.answer
    const pages = roulette && (await fetchPages(() => import('./playRoulette')))
    if (pages && !(await pages.playRoulette(roulette, label))) return
  }
  await goOn()
}
