export const longestComment = 510

/** The back end takes letters, digits and a few signs. What it does not take goes alone. */
export const allowedComment = (text: string, longest = longestComment): string =>
  text.replace(/[^a-zA-Z0-9ñÑÀ-ü.,$@\s]/g, '').slice(0, longest)
