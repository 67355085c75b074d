import {formatDateEsCl} from './dates'

export type OfDay<Entry> = {
  /** "05 mar 2024" */
  day: string
  /** Of the first entry. */
  time: Date
  entries: Entry[]
}

/** The entries of a list by their days. Both keep the order in which they come. */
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
