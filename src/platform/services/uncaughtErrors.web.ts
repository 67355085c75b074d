type Listener = (error: unknown, context: string) => void

/** Hears of errors that nobody has caught; the browser's console shows them as well. */
export function onUncaughtError(listener: Listener): void {
  addEventListener('error', ({error, message}) => listener(error ?? message, 'uncaught'))
  addEventListener('unhandledrejection', ({reason}) => listener(reason, 'unhandled rejection'))
}
