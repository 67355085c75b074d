import {useEffect, useState} from 'react'
import {Loadable} from '@/design/loading/Loadable'
import {useEachReturn} from '@/design/loading/useLoadable'
import {fetchReceipt} from '@/features/history'
import {fuelCompany} from '../checkout/fuelSales'
import {afterRefuelling} from './afterRefuelling'

/**
 * Returns whether the tank is full. Looks for the refuelling in the history when the page opens, when the user is back
 * on it, and when a notification says that a refuelling has ended. Before the time `refuelsUntil` it can't be full.
 */
export function useIsTankFull(id: string, refuelsUntil = 0): boolean {
  const [{state, lookAtEnd}] = useState(() => lookInHistory(id, refuelsUntil))
  useEffect(() => {
    void state.load()
    return afterRefuelling.add(lookAtEnd)
  }, [state, lookAtEnd])
  useEachReturn(state.load)
  return !!state.value?.isFull
}

function lookInHistory(id: string, refuelsUntil: number) {
  /** The history may list a sale as soon as it is paid. Then only the notification tells when the tank is full. */
  let wasListedEarly: boolean | undefined
  const state = new Loadable(async () => {
    const {kind} = await fetchReceipt(fuelCompany, id)
    if (kind === 'lost') return undefined
    const isListed = kind === 'answer'
    wasListedEarly ??= isListed && Date.now() < refuelsUntil
    return {isFull: isListed && !wasListedEarly}
  })
  const lookAtEnd = () => {
    wasListedEarly = false
    return state.load()
  }
  return {state, lookAtEnd}
}
