/** Opens the share sheet, and returns `false` where there is none, as in most desktop browsers. */
export async function openShareSheet(text: string, subject: string): Promise<boolean> {
  if (!navigator.canShare?.({text})) return false
  try {
    await navigator.share({text, title: subject})
    return true
  } catch (error) {
    const isClosedByUser = error instanceof Error && error.name === 'AbortError'
    return isClosedByUser
  }
}
