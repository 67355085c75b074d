import {useEffect, useState} from 'react'
import {Loadable} from '@/design/loading/Loadable'
import {useEachReturn} from '@/design/loading/useLoadable'
import {fetchReceipt} from '@/features/history'
import {fuelCompany} from '../checkout/fuelSales'
import {afterLoad} from './afterLoad'

/**
 * Returns whether the tank is full. Looks for the load in the history when the page opens, when the user is back on it,
 * and when a notification says that a load has ended. `isFresh` tells that it can't be full yet.
 */
export function useIsTankFull(id: string, isFresh = false): boolean {
  const [{state, lookAtEnd}] = useState(() => lookInHistory(id, isFresh))
  useEffect(() => {
    void state.load()
    return afterLoad.add(lookAtEnd)
  }, [state, lookAtEnd])
  useEachReturn(state.load)
  return !!state.value?.isFull
}

function lookInHistory(id: string, isFresh: boolean) {
  /** The history may list a load as soon as it is paid. Then only the notification tells when the tank is full. */
  let wasListedEarly = isFresh ? undefined : false
  const state = new Loadable(async () => {
    const {kind} = await fetchReceipt(fuelCompany, id)
    const isListed = kind === 'answer'
    wasListedEarly ??= isListed
    return kind !== 'lost' && {isFull: isListed && !wasListedEarly}
  })
  const lookAtEnd = () => {
    wasListedEarly = false
    return state.load()
  }
  return {state, lookAtEnd}
}
