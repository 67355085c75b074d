import {useEffect, useState} from 'react'
import {Loadable} from '@/design/loading/Loadable'
import {useEachReturn} from '@/design/loading/useLoadable'
import {fetchReceipt} from '@/features/history'
import {fuelCompany} from '../checkout/fuelSales'
import {afterLoad} from './afterLoad'

/**
 * Returns whether the tank is full: the history contains a self-service load only from then on. Looks there when the
 * page opens, when the user is back on it, and when a notification says that a load has ended.
 */
export function useIsTankFull(id: string): boolean {
  const [state] = useState(
    () =>
      new Loadable(async () => {
        const {kind} = await fetchReceipt(fuelCompany, id)
        return kind !== 'lost' && {isFull: kind === 'answer'}
      }),
  )
  useEffect(() => {
    void state.load()
    return afterLoad.add(state.load)
  }, [state])
  useEachReturn(state.load)
  return !!state.value?.isFull
}
