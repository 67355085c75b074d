import {useEffect, useState} from 'react'
import type {Mission} from '@/session/userData'
import {fetchUserRecord} from '@/session/userRecord'

const longestWait = 24 * 3_600_000

/** Whether the time for a mission has run out. The person's record then tells what has become of it. */
export function useIsOver({estadoMision, fechaFin}: Mission): boolean {
  const [now, setNow] = useState(Date.now)
  const left = estadoMision === 'COMPLETADA' ? Infinity : fechaFin.getTime() - now
  useEffect(() => {
    if (left <= 0 || left === Infinity) return
    const look = () => {
      setNow(Date.now())
      if (fechaFin.getTime() <= Date.now()) void fetchUserRecord()
    }
    const timer = setTimeout(look, Math.min(left, longestWait))
    return () => clearTimeout(timer)
  }, [left, fechaFin])
  return left <= 0
}
