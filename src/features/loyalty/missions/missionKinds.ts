import type {Mission} from '@/session/userData'
import {twoDigits} from '@/values/dates'

type MissionKind = 'fuel' | 'store' | 'flash'

/** A flash mission has several goals, all to be reached within some hours. */
export function kindOf({metas}: Mission): MissionKind {
  if (metas.length !== 1) return 'flash'
  return metas[0]!.tipo === 'COMBUSTIBLE' ? 'fuel' : 'store'
}

export function progressOf(mission: Mission): {achieved: number; goal: number} {
  const {metas} = mission
  if (kindOf(mission) !== 'flash') return {achieved: metas[0]!.cantidadAcumulada, goal: metas[0]!.cantidadMeta}
  return {achieved: metas.filter(({cantidadAcumulada}) => cantidadAcumulada === 1).length, goal: metas.length}
}

/** What the person reads over the bar of a mission. */
export function progressText(mission: Mission, firstName: string): string {
  const {achieved, goal} = progressOf(mission)
  const kind = kindOf(mission)
  if (achieved < 1) return kind === 'flash' ? `¡El tiempo corre ${firstName}! 👀` : `Vamos ${firstName} comienza! 🚀`
  const score = `¡Vas bien! llevas ${achieved} de ${goal}`
  return {flash: `${score} 🙌`, fuel: `${score} cargas ⛽️ ✨`, store: `${score} compras 🛒️ 🙌`}[kind]
}

/** "26:03:09", or "00:00:00" once the time is over. */
export function countdownText(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000))
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(part => twoDigits(Math.floor(part))).join(':')
}

/** Completed missions under the months in which they ended; a month that comes again later stands there again. */
export function byMonth(missions: Mission[]): {month: number; missions: Mission[]}[] {
  const groups: {month: number; missions: Mission[]}[] = []
  for (const mission of missions) {
    const month = mission.fechaFin.getMonth()
    const last = groups.at(-1)
    if (last?.month === month) last.missions.push(mission)
    else groups.push({month, missions: [mission]})
  }
  return groups
}
