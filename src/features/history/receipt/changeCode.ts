/** Splits a code into groups that are easy to read aloud, "1 23456 78 9012". The last group is returned on its own. */
export function formatChangeCode(code: string): [string, string] {
  if (code.length < 9) return [code, '']
  return [`${code.slice(0, 1)} ${code.slice(1, 6)} ${code.slice(6, 8)} `, code.slice(8)]
}
