/** "verano total" as "Verano total"; further capital letters stay. */
export const capitalise = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** "verano total" as "Verano Total"; further capital letters stay. */
export const capitaliseWords = (text: string) => text.split(' ').map(capitalise).join(' ')

/** "VIÑA DEL MAR" as "Viña Del Mar". */
export const titleCase = (text: string) => capitaliseWords(text.toLowerCase())

/** The first letters of a name and a surname; whichever is empty adds nothing. */
export const initialsOf = (...names: string[]) => names.map(name => (Array.from(name)[0] ?? '').toUpperCase()).join('')

/** What somebody who has mistyped a code or PIN reads. */
export const attemptsLeft = (count: number) => (count === 1 ? 'Te queda 1 intento.' : `Te quedan ${count} intentos.`)

/** Greets the user, also when their name is not known. */
export const greeting = (name: string) => (name ? `¡Hola ${name}!` : '¡Hola!')
