/** Returns "Verano total" for "verano total". Other capitals stay. */
export const capitalise = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** Returns "Verano Total" for "verano total". Other capitals stay. */
export const capitaliseWords = (text: string) => text.split(' ').map(capitalise).join(' ')

/** Returns "Viña Del Mar" for "VIÑA  DEL MAR". */
export const titleCase = (text: string) => capitaliseWords(text.toLowerCase().split(' ').filter(Boolean).join(' '))

/** Returns the first letter of each name in upper case. Empty names are skipped. */
export const initialsOf = (...names: string[]) => names.map(name => (Array.from(name)[0] ?? '').toUpperCase()).join('')

/** Text for a user who has entered a wrong code or PIN. */
export const attemptsLeft = (count: number) => (count === 1 ? 'Te queda 1 intento.' : `Te quedan ${count} intentos.`)

/** Greets the user, also when their name is not known. */
export const greeting = (name: string, word = 'Hola') => (name ? `¡${word} ${name}!` : `¡${word}!`)

/** Returns "Ana, con esta compra …", or "Con esta compra …" when the user's name is not known. */
export const addressedTo = (name: string, sentence: string) => (name ? `${name}, ${sentence}` : capitalise(sentence))
