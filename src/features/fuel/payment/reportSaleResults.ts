import {isPageComing, untilNoPageComes} from '@/design/loading/nextPage'
import {openOver, openRoute, openRoutes, untilStack} from '@/design/navigation'
import {tellPumpWaits, tellSaleEnd} from '@/session/payments/paymentMessages'
import {openPayments, type Attempt} from '@/session/payments/openPayments'
import {recall} from '@/session/payments/recall'
import {nameOfSale, saleAdapter} from '@/session/payments/saleAdapter'
import {perUser} from '@/session/perUser'
import {changeInWords, fetchReceipt} from '@/features/history'
import {findEarlierTillSale} from '@/features/payments'
import {fuelCompany} from '../checkout/fuelSales'
import {islandAdapter, nameOfIslandSale} from '../island/islandAdapter'
import {rememberOwnRefuelling} from '../selfService/ownRefuelling'
import {selfServiceAdapter} from '../selfService/selfServiceAdapter'

const isHomeInFront = () => openRoutes().at(-1)?.name === '/hq'
const isAtRest = () => isHomeInFront() && !isPageComing()

async function untilAtRest() {
  do {
    await untilNoPageComes()
    await untilStack(isHomeInFront)
  } while (!isAtRest())
}

const isSelfService = ({order}: Attempt) => typeof order === 'object' && !!order && 'pump' in order

function ask(attempt: Attempt, mayForget: () => boolean) {
  const {what} = attempt
  const options = {seconds: 30, mayForget}
  if (what.startsWith(nameOfIslandSale(''))) return recall(islandAdapter, what, options)
  if (!what.startsWith(nameOfSale(''))) return findEarlierTillSale(what, options)
  return isSelfService(attempt) ? recall(selfServiceAdapter, what, options) : recall(saleAdapter, what, options)
}

/**
 * Sales whose state is being requested. When the user reaches home again meanwhile, they must not read the same result
 * twice.
 */
const beingAsked = perUser(() => new Set<string>())

/** Tells the user on the home page how sales have ended whose payment was interrupted. */
export async function reportSaleResults(): Promise<void> {
  const asked = beingAsked()
  for (const {what} of await openPayments().all()) {
    if (asked.has(what)) continue
    asked.add(what)
    await reportResult(what).finally(() => asked.delete(what))
  }
}

/** Requests the state of a sale, and tells the user how it has ended. */
async function reportResult(what: string): Promise<unknown> {
  await untilAtRest()
  const attempt = await openPayments().find(what)
  if (!attempt) return
  let hasLeft = false
  // Ignores the response when the user has left home: they may have scanned the same sale again, which shows how it
  // ended.
  const end = await ask(attempt, () => !(hasLeft = !isAtRest()))
  if (end?.kind === 'refused') return tellSaleEnd(attempt.words, false)
  if (end?.kind === 'paid') return tellPaid(attempt, end.words || paidOnce)
  // Starts again, because the user may have paid the sale meanwhile.
  if (hasLeft || !isAtRest()) return reportResult(what)
}

/** For a user who has tried several cards, when the back end does not say which of them has paid. */
const paidOnce = 'Pagaste una sola vez'

async function tellPaid(attempt: Attempt, words: string) {
  if (!isSelfService(attempt)) return tellSaleEnd(words, true)
  await rememberOwnRefuelling(attempt.id)
  // The history contains the payment only once the tank is full.
  const receipt = await fetchReceipt(fuelCompany, attempt.id)
  await untilAtRest()
  if (receipt.kind === 'answer') {
    const change = changeInWords(receipt.data)
    await tellSaleEnd(change ? `${words}. ${change}` : words, true)
  } else if (await tellPumpWaits(words)) await openOver(() => openRoute('/combustible/listo', {id: attempt.id}))
}
