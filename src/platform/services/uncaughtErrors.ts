type Listener = (error: unknown, context: string) => void

type Handler = (error: unknown, isFatal?: boolean) => void

declare const ErrorUtils: {getGlobalHandler(): Handler; setGlobalHandler(handler: Handler): void}
declare const HermesInternal:
  | {
      enablePromiseRejectionTracker?(options: {
        allRejections: boolean
        onUnhandled(id: number, error: unknown): void
      }): void
    }
  | undefined

/** Calls the listener for uncaught errors. They do not end the app, and only development builds show them. */
export function onUncaughtError(listener: Listener): void {
  const show = ErrorUtils.getGlobalHandler()
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    if (__DEV__) show(error, isFatal)
    listener(error, 'uncaught')
  })
  if (!__DEV__ && typeof HermesInternal === 'object')
    HermesInternal.enablePromiseRejectionTracker?.({
      allRejections: true,
      onUnhandled: (_id, error) => listener(error, 'unhandled rejection'),
    })
}
