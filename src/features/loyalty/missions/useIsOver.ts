import {useEffect, useState} from 'react'
import type {Mission} from '@/session/userData'
import {fetchUserRecord} from '@/session/userRecord'

const maxWaitMs = 24 * 3_600_000

const endOf = ({estadoMision, fechaFin}: Mission) => (estadoMision === 'COMPLETADA' ? Infinity : fechaFin.getTime())

/** Returns whether the time for a mission is over. At that moment the user's record is loaded again. */
export const useIsOver = (mission: Mission): boolean => endOf(mission) <= useEnds([mission])

/** Renders again when one of the missions ends, and loads the user's record. Returns the time of the last check. */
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
