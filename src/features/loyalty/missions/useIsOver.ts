import {useEffect, useState} from 'react'
import type {Mission} from '@/session/userData'
import {fetchUserRecord} from '@/session/userRecord'

const maxWaitMs = 24 * 3_600_000

const endOf = ({estadoMision, fechaFin}: Mission) => (estadoMision === 'COMPLETADA' ? Infinity : fechaFin.getTime())

/** Whether the time for a mission has run out. The person's record then tells what has become of it. */
export const useIsOver = (mission: Mission): boolean => endOf(mission) <= useEnds([mission])

/** The same for a list, out of which they go with that record. Gives the time of the last look. */
export function useEnds(missions: Mission[]): number {
  const [now, setNow] = useState(Date.now)
  const next = Math.min(...missions.map(endOf).filter(end => end > now))
  useEffect(() => {
    if (next === Infinity) return
    const look = () => {
      setNow(Date.now())
      if (next <= Date.now()) void fetchUserRecord()
    }
    const timer = setTimeout(look, Math.min(next - Date.now(), maxWaitMs))
    return () => clearTimeout(timer)
  }, [next, now])
  return now
}
