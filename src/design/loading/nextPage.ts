const fetches = new Set<Promise<unknown>>()

/** Returns the promise, and counts it as the way to another page until it settles. */
export function asWayToPage<T>(fetch: Promise<T>): Promise<T> {
  fetches.add(fetch)
  const end = () => void fetches.delete(fetch)
  fetch.then(end, end)
  return fetch
}

/** Whether the user is about to reach another page: messages that they have not asked for wait. */
export const isPageComing = () => fetches.size > 0

export async function untilNoPageComes(): Promise<void> {
  while (fetches.size) await Promise.allSettled(fetches)
}
