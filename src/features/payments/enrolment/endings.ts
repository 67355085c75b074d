export type EnrolmentEnding = 'added' | 'failed'

/** Endings of the URL paths by which the app recognises the bank's last pages. */
export type EnrolmentEndings = Partial<Record<EnrolmentEnding, string[]>>

export function endingOf(address: string, endings: EnrolmentEndings): EnrolmentEnding | undefined {
  const path = URL.canParse(address) ? new URL(address).pathname.trim() : ''
  return (['added', 'failed'] as const).find(ending => endings[ending]?.some(end => path.endsWith(end)))
}
