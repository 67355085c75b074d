/** "yyyy-MM-ddTHH:mm:ss" in the phone's own time. */
export function localTimeText(time: Date): string {
  return new Date(time.getTime() - time.getTimezoneOffset() * 60_000).toISOString().slice(0, 19)
}
