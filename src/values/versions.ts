/**
 * Decides whether one semantic version comes before another. `read` splits a text into three
 * numbers and its early words; `isOlderVersion` compares the numbers first and turns to `precedes`
 * only when both versions are early.
 */
type Version = {numbers: number[]; early: string[]}

function read(text: string): Version | undefined {
  // The build part after "+" is matched but not captured, so "3.4.0+7" and "3.4.0+8" count as
  // equal.
  const parts = /^(\d+)\.(\d+)\.(\d+)(?:-([\w.-]+))?(?:\+[\w.-]+)?$/.exec(text.trim())
  return parts ? {numbers: parts.slice(1, 4).map(Number), early: parts[4]?.split('.') ?? []} : undefined
}

/** Compares two semantic versions. Returns `false` when one of them is invalid. */
export function isOlderVersion(installed: string, wanted: string): boolean {
  const [a, b] = [read(installed), read(wanted)]
  if (!a || !b) return false
  const differing = a.numbers.findIndex((number, index) => number !== b.numbers[index])
  if (differing >= 0) return a.numbers[differing]! < b.numbers[differing]!
  // "1.0.0-beta" comes before "1.0.0".
  if (!a.early.length || !b.early.length) return a.early.length > b.early.length
  return precedes(a.early, b.early)
}

function precedes(a: string[], b: string[]): boolean {
  const differing = a.findIndex((word, index) => word !== b[index])
  // All words of `a` also start `b`: "beta" comes before "beta.1", but equal lists give `false`.
  if (differing < 0) return a.length < b.length
  const [mine, other] = [a[differing]!, b[differing]]
  if (other === undefined) return false
  const [isNumber, isOtherNumber] = [mine, other].map(word => /^\d+$/.test(word))
  if (isNumber && isOtherNumber) return Number(mine) < Number(other)
  // A number comes before a word, so "1" precedes "beta"; two words compare as text.
  return isNumber === isOtherNumber ? mine < other : !!isNumber
}
