import type {Mission} from '@/session/userData'
import {twoDigits} from '@/values/dates'
import {inChile} from '@/values/zonedTime'

type MissionKind = 'fuel' | 'store' | 'flash'

/** A flash mission has several goals, which have to be reached within some hours. */
export function kindOf({metas}: Mission): MissionKind {
  if (metas.length !== 1) return 'flash'
  return metas[0]!.tipo === 'COMBUSTIBLE' ? 'fuel' : 'store'
}

export function progressOf(mission: Mission): {achieved: number; goal: number} {
  const {metas} = mission
  if (kindOf(mission) !== 'flash') return {achieved: metas[0]!.cantidadAcumulada, goal: metas[0]!.cantidadMeta}
  return {achieved: metas.filter(({cantidadAcumulada}) => cantidadAcumulada === 1).length, goal: metas.length}
}

/** Returns the text above the progress bar. */
export function progressText(mission: Mission, firstName: string): string {
  const {achieved, goal} = progressOf(mission)
  const kind = kindOf(mission)
  const toUser = firstName && ` ${firstName}`
  if (achieved < 1) return kind === 'flash' ? `¡El tiempo corre${toUser}! 👀` : `Vamos${toUser} comienza! 🚀`
  const score = `¡Vas bien! llevas ${achieved} de ${goal}`
  return {flash: `${score} 🙌`, fuel: `${score} cargas ⛽️ ✨`, store: `${score} compras 🛒️ 🙌`}[kind]
}

/** Returns hours, minutes and seconds, "26:03:09", and "00:00:00" once the time is over. */
export function countdownText(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000))
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(part => twoDigits(Math.floor(part))).join(':')
}

export const lastDayOf = ({fechaFin}: Mission): Date => inChile(fechaFin)

/** Groups consecutive missions that ended in the same month. A month may have several groups. */
export function byMonth(missions: Mission[]): {month: number; missions: Mission[]}[] {
  const groups: {month: number; missions: Mission[]}[] = []
  for (const mission of missions) {
    const month = lastDayOf(mission).getMonth()
    const last = groups.at(-1)
    if (last?.month === month) last.missions.push(mission)
    else groups.push({month, missions: [mission]})
  }
  return groups
}
