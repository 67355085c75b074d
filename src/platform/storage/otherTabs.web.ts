const maxWaitMs = 5000

/** Runs a task in one tab at a time. Other tabs stop waiting for a task that takes too long. */
export async function inTurn<Result>(name: string, task: () => Promise<Result>): Promise<Result> {
  // `navigator.locks` is missing on pages without HTTPS.
  const {locks} = ((globalThis as {navigator?: Navigator}).navigator ?? {}) as {locks?: LockManager}
  let result: Promise<Result> | undefined
  await locks
    ?.request(name, {signal: AbortSignal.timeout(maxWaitMs)}, () => (result = task()).catch(() => undefined))
    .catch(() => undefined)
  return result ?? task()
}

/** Whether another tab has the database files open, so that this one works on copies in memory. */
export const copies = {areUsed: false}

/** Loads the page again if it works on copies, which would keep the last user's data. Returns whether it does. */
export function dropCopies(): boolean {
  if (copies.areUsed) location.reload()
  return copies.areUsed
}

/** Runs a task when the page is closed. The browser does not wait for asynchronous work. */
export const beforeClosing = (task: () => unknown): void => addEventListener('pagehide', () => void task())
