import {log} from '@/platform/log'

/** "2:05", hours and minutes, as a person says it: "2h 5min"; "-" when it can't be read. */
export function parseTimeFormatter(time: string): string {
  const [, hours, minutes] = /^\s*(\d+)\s*:\s*(\d+)\s*(?::|$)/.exec(time) ?? []
  if (hours === undefined) {
    log.debug('parseTimeFormatter() -> Error parsing time: ', time)
    return '-'
  }
  return [Number(hours) && `${Number(hours)}h`, Number(minutes) && `${Number(minutes)}min`].filter(Boolean).join(' ')
}

/** Who has just driven in has parked for no minute yet. */
export const formatStayTime = (time: string) => parseTimeFormatter(time) || '0min'
