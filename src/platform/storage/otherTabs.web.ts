const patience = 5000

/** Only one tab at a time does this. One that takes too long holds nobody back. */
export async function inTurn<Result>(name: string, task: () => Promise<Result>): Promise<Result> {
  // Pages from an address that is not safe have none.
  const {locks} = ((globalThis as {navigator?: Navigator}).navigator ?? {}) as {locks?: LockManager}
  let result: Promise<Result> | undefined
  await locks
    ?.request(name, {signal: AbortSignal.timeout(patience)}, () => (result = task()).catch(() => undefined))
    .catch(() => undefined)
  return result ?? task()
}

/** Runs when the page goes away; there is no time to wait for anything. */
export const beforeClosing = (task: () => unknown): void => addEventListener('pagehide', () => void task())
