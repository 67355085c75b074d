/*
 * Sends errors to the crash sink, both those that callers pass in and those that onUncaughtError
 * delivers once configureCrashReporting has run.
 */
import {log} from '../log'
import {sendToSink} from './sinks'
import {onUncaughtError} from './uncaughtErrors'

const sent = new Set<string>()

/** Reports an error that did not end the app. Repeated errors are reported once. */
export function recordNonFatalError(error: unknown, context = ''): void {
  const {message, stack} = error instanceof Error ? error : {message: String(error), stack: undefined}
  const report = {fatal: false, message, stack, context}
  const known = JSON.stringify(report)
  if (sent.has(known)) return
  sent.add(known)
  // Without this catch, a failed report would be an unhandled rejection, which onUncaughtError
  // would bring back here as a new error.
  sendToSink('crash', report).catch(failure => log.debug('[crash reports] error ', failure))
}

export async function configureCrashReporting(): Promise<void> {
  onUncaughtError(recordNonFatalError)
  try {
    await sendToSink('crash', {collectionEnabled: true})
  } catch (error) {
    log.debug('[configureCrashReporting] error ', error)
  }
}
