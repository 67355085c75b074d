type Listener = (error: unknown, context: string) => void

/** Calls the listener for uncaught errors, which the browser's console shows, too. */
export function onUncaughtError(listener: Listener): void {
  addEventListener('error', ({error, message}) => listener(error ?? message, 'uncaught'))
  addEventListener('unhandledrejection', ({reason}) => listener(reason, 'unhandled rejection'))
}
