const fetches = new Set<Promise<unknown>>()

/** Returns the promise. Until it settles, `isPageComing` is true. */
export function asWayToPage<T>(fetch: Promise<T>): Promise<T> {
  fetches.add(fetch)
  const end = () => void fetches.delete(fetch)
  fetch.then(end, end)
  return fetch
}

/** Whether another page is about to open. Messages that the user has not asked for wait until it has. */
export const isPageComing = () => fetches.size > 0

export async function untilNoPageComes(): Promise<void> {
  while (fetches.size) await Promise.allSettled(fetches)
}
