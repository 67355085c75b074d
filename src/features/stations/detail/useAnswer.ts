import {useEffect, useState} from 'react'
import {catalogueChanged} from '../data/changes'
import {useEffectEvent} from '@/platform/useEffectEvent'

/** What a question gives that a page asks when it opens; nothing before. */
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
    // New prices may come while the page is open.
    const stop = catalogueChanged.add(update)
    return () => {
      isGone = true
      stop()
    }
  }, [])
  return answer
}
