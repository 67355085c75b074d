/** Opens the share sheet. Where there is none, the text is copied. */
export async function shareText(text: string, subject: string): Promise<'shared' | 'copied'> {
  // Most desktop browsers have no share sheet.
  if (navigator.canShare?.({text})) {
    await navigator.share({text, title: subject}).catch((error: unknown) => {
      if (!(error instanceof Error && error.name === 'AbortError')) throw error
    })
    return 'shared'
  }
  await navigator.clipboard.writeText(text)
  return 'copied'
}
