import {useEffect, useEffectEvent, useState} from 'react'

/** What a question gives that a page asks when it opens; nothing before. */
export function useAnswer<Answer>(question: () => Promise<Answer>): Answer | undefined {
  const [answer, setAnswer] = useState<Answer>()
  const ask = useEffectEvent(question)
  useEffect(() => {
    let isGone = false
    void ask().then(answer => {
      if (!isGone) setAnswer(() => answer)
    })
    return () => {
      isGone = true
    }
  }, [])
  return answer
}
