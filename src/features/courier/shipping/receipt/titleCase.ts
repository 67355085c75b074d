export const capitaliseFirst = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** "MARIA JOSE" as "Maria Jose". */
export const titleCase = (text: string) => text.toLowerCase().split(' ').map(capitaliseFirst).join(' ')
