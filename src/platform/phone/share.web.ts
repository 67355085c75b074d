/** Hands a text to another app of the person's choice; "copied" where there is nobody to hand it to. */
export async function shareText(text: string, subject: string): Promise<'shared' | 'copied'> {
  // Computers seldom have a share sheet.
  if (navigator.canShare?.({text})) {
    await navigator.share({text, title: subject}).catch((error: unknown) => {
      if (!(error instanceof Error && error.name === 'AbortError')) throw error
    })
    return 'shared'
  }
  await navigator.clipboard.writeText(text)
  return 'copied'
}
