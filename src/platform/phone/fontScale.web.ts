/** A browser enlarges the whole page instead. */
export const fontScale = (): number => 1
