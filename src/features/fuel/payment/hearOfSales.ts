import {tellSaleEnd} from '@/session/payments/earlierPayment'
import {openPayments, type Attempt} from '@/session/payments/openPayments'
import {recall} from '@/session/payments/payment'
import {nameOfSale, saleRoad} from '@/session/payments/saleRoad'
import {perUser} from '@/session/perUser'
import {recallTillSale} from '@/features/payments'
import {islandRoad, nameOfIslandSale} from '../island/islandRoad'
import {rememberOwnLoad} from '../selfService/ownLoad'
import {selfServiceRoad} from '../selfService/selfServiceRoad'

const patience = {seconds: 30}

const isSelfService = ({order}: Attempt) => typeof order === 'object' && !!order && 'pump' in order

function ask(attempt: Attempt) {
  const {what} = attempt
  if (what.startsWith(nameOfIslandSale(''))) return recall(islandRoad, what, patience)
  if (!what.startsWith(nameOfSale(''))) return recallTillSale(what, patience)
  return isSelfService(attempt) ? recall(selfServiceRoad, what, patience) : recall(saleRoad, what, patience)
}

/** Home may be reached again before the answer comes: nobody hears the same twice. */
const beingAsked = perUser(() => new Set<string>())

/** Whoever was led away while a sale was being paid hears how that has ended: nobody begins the same sale again. */
export async function hearOfSales(): Promise<void> {
  const asked = beingAsked()
  for (const attempt of await openPayments().all()) {
    if (asked.has(attempt.what)) continue
    asked.add(attempt.what)
    await hearOf(attempt).finally(() => asked.delete(attempt.what))
  }
}

async function hearOf(attempt: Attempt) {
  const end = await ask(attempt)
  if (end?.kind !== 'paid' && end?.kind !== 'refused') return
  const isPaid = end.kind === 'paid'
  if (isPaid && isSelfService(attempt)) await rememberOwnLoad(attempt.id)
  await tellSaleEnd(attempt.words, isPaid)
}
