import {formatDateEsCl} from './dates'

export type OfDay<Entry> = {
  /** "05 mar 2024" */
  day: string
  /** Time of the first entry. */
  time: Date
  entries: Entry[]
}

/** Groups a list by day. Days and entries keep the order of the list. */
export function byDay<Entry>(list: Entry[], timeOf: (entry: Entry) => Date): OfDay<Entry>[] {
  const days = new Map<string, OfDay<Entry>>()
  for (const entry of list) {
    const time = timeOf(entry)
    const day = formatDateEsCl(time)
    const known = days.get(day)
    if (known) known.entries.push(entry)
    else days.set(day, {day, time, entries: [entry]})
  }
  return [...days.values()]
}
