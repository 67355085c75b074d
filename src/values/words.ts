/** "verano total" as "Verano Total"; further capital letters stay. */
export const capitaliseWords = (text: string) =>
  text
    .split(' ')
    .map(word => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ')

/** "VIÑA DEL MAR" as "Viña Del Mar". */
export const titleCase = (text: string) => capitaliseWords(text.toLowerCase())

/** The first letters of a name and a surname; whichever is empty adds nothing. */
export const initialsOf = (...names: string[]) => names.map(name => (Array.from(name)[0] ?? '').toUpperCase()).join('')
