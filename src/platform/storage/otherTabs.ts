/* On phones there is one instance of the app. A browser may have several tabs that share their storage. */

/** Runs a task in one tab at a time. */
export const inTurn = <Result>(_name: string, task: () => Promise<Result>): Promise<Result> => task()

export const dropCopies = (): boolean => false

/** Runs a task when the page is closed. Phones don't notify an app that is ended. */
export const beforeClosing = (_task: () => unknown): void => {}
