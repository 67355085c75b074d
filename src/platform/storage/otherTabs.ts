/* A phone has one app; a browser may have it open in several tabs, which share what is stored. */

/** Only one tab at a time does this. */
export const inTurn = <Result>(_name: string, task: () => Promise<Result>): Promise<Result> => task()

/** Runs when the page goes away. An app that is ended is asked for nothing. */
export const beforeClosing = (_task: () => unknown): void => {}
