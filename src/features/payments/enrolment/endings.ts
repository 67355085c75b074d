export type EnrolmentEnding = 'added' | 'failed'

/** The pages on which the bank's part is over, by the end of their paths. */
export type EnrolmentEndings = Partial<Record<EnrolmentEnding, string[]>>

export function endingOf(address: string, endings: EnrolmentEndings): EnrolmentEnding | undefined {
  const path = URL.canParse(address) ? new URL(address).pathname.trim() : ''
  return (['added', 'failed'] as const).find(ending => endings[ending]?.some(end => path.endsWith(end)))
}
