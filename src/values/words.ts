/** "verano total" as "Verano Total"; further capital letters stay. */
export const capitaliseWords = (text: string) =>
  text
    .split(' ')
    .map(word => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ')
