import {log} from '@/platform/log'

/** Turns "2:05" (hours and minutes) into "2h 5min", and an unreadable text into "-". */
export function parseTimeFormatter(time: string): string {
  const [, hours, minutes] = /^\s*(\d+)\s*:\s*(\d+)\s*(?::|$)/.exec(time) ?? []
  if (hours === undefined) {
    log.debug('parseTimeFormatter() -> Error parsing time: ', time)
    return '-'
  }
  return [Number(hours) && `${Number(hours)}h`, Number(minutes) && `${Number(minutes)}min`].filter(Boolean).join(' ')
}

/** Formats the length of a stay, with "0min" for one that has just begun. */
export const formatStayTime = (time: string) => parseTimeFormatter(time) || '0min'
