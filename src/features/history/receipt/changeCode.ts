/** "1 23456 78 9012": groups that can be read aloud. The last one stands apart. */
export function formatChangeCode(code: string): [string, string] {
  if (code.length < 9) return [code, '']
  return [`${code.slice(0, 1)} ${code.slice(1, 6)} ${code.slice(6, 8)} `, code.slice(8)]
}
