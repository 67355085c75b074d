/** `await pause(500)` goes on half a second later. */
export const pause = (ms: number): Promise<void> => new Promise(resolve => setTimeout(resolve, ms))
