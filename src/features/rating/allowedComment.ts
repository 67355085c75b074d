export const longestComment = 510

/**
 * The back end takes letters, digits and a few signs. What has just been typed or pasted ends before the first other
 * character; what stood behind it stays.
 */
export function allowedComment(text: string, former: string, longest = longestComment): string {
  let start = 0
  while (start < former.length && text[start] === former[start]) start++
  let end = text.length
  let formerEnd = former.length
  while (end > start && formerEnd > start && text[end - 1] === former[formerEnd - 1]) {
    end--
    formerEnd--
  }
  const [allowed] = /^[a-zA-Z0-9ñÑÀ-ü.,$@\s]*/.exec(text.slice(0, end))!
  return (allowed + text.slice(end)).slice(0, longest)
}
