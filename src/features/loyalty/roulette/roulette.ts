import {fetchPages} from '@/design/fetchPages'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {generateTransactionId} from '@/network/transactionId'
import {perUser} from '@/session/perUser'
import {requestRouletteEvent, type Roulette} from './rouletteApi'

/** What the latest payment has brought, from the moment it is asked for until the person has seen it. */
const offer = perUser(() => ({roulette: undefined as Promise<Roulette | undefined> | undefined}))

/** Asks, while the payment is still on the screen, whether it brings a turn of the prize wheel. */
export function startRoulettePreload(origin: string, station: number | undefined, pesos: number): void {
  if (!station) return
  offer().roulette = requestRouletteEvent({eventId: generateTransactionId(), origin, station, pesos})
}

/**
 * The wheel first, where there is one; then on. Who leaves the wheel without a turn is back where they came from, and
 * goes on from there. `label` stands on the wheel's last button.
 */
export async function continueWithRoulette(label: string, goOn: () => unknown): Promise<void> {
  const asked = offer().roulette
  offer().roulette = undefined
  if (asked) {
    // Who does not want to wait for it goes on.
    const roulette = (await fetchOnPage(() => asked))?.answer
    const pages = roulette && (await fetchPages(() => import('./playRoulette')))
    if (pages && !(await pages.playRoulette(roulette, label))) return
  }
  await goOn()
}
