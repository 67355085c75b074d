/**
 * Something that has to be fetched. While it is loaded anew, and when that fails, what is known of it stays: a list
 * does not vanish because the line did.
 */
export type Loadable<T> = {kind: 'loading'; value?: T} | {kind: 'ready'; value: T} | {kind: 'failed'; value?: T}

/** Before the first question, and while the answer to a new one is awaited. */
export const loading = <T>(before?: Loadable<T>): Loadable<T> => ({kind: 'loading', value: before?.value})

/** What has come of a question; nothing means that it has failed. */
export const settled = <T>(answer: T | undefined, before?: Loadable<T>): Loadable<T> =>
  answer === undefined ? {kind: 'failed', value: before?.value} : {kind: 'ready', value: answer}
