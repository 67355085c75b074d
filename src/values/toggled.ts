/** Returns the list without this entry if it contains it, otherwise with it at the end. */
export const toggled = <Entry>(list: Entry[], entry: Entry): Entry[] =>
  list.includes(entry) ? list.filter(other => other !== entry) : [...list, entry]
