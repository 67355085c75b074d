import {useEffect, useState} from 'react'
import {catalogueChanged} from '../data/changes'
import {useEffectEvent} from '@/platform/useEffectEvent'

/** Returns the result of a query that runs when the page opens, and `undefined` before. */
export function useAnswer<Answer>(question: () => Promise<Answer>): Answer | undefined {
  const [answer, setAnswer] = useState<Answer>()
  const ask = useEffectEvent(question)
  useEffect(() => {
    let isGone = false
    const update = () =>
      ask().then(answer => {
        if (!isGone) setAnswer(() => answer)
      })
    void update()
    // A new catalogue may arrive while the page is open.
    const stop = catalogueChanged.add(update)
    return () => {
      isGone = true
      stop()
    }
  }, [])
  return answer
}
