/*
 * Makes a new JavaScript context behave like Hermes: removes the functions that Hermes lacks, and adds the globals that
 * React Native provides. The app's bundle finds nothing else.
 */
module.exports = host => {
  const unknown = {
    Array: ['fromAsync'],
    'Array.prototype': ['toSorted', 'toSpliced', 'with'],
    Intl: ['DisplayNames', 'DurationFormat', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat', 'Segmenter'],
    Map: ['groupBy'],
    Object: ['groupBy'],
    Promise: ['try', 'withResolvers'],
    'Set.prototype': ['difference', 'intersection', 'isSubsetOf', 'isSupersetOf', 'symmetricDifference', 'union'],
  }
  for (const [path, names] of Object.entries(unknown)) {
    // Walks the path from the global object, so "Array.prototype" leads to the object that holds
    // the array methods.
    const owner = path.split('.').reduce((value, key) => value[key], globalThis)
    for (const name of names) delete owner[name]
  }
  // The typed arrays share a prototype that has no global name. Deleting there removes the methods
  // from all of them at once.
  const typedArray = Object.getPrototypeOf(Uint8Array.prototype)
  for (const name of ['toSorted', 'with']) delete typedArray[name]
  for (const name of ['Atomics', 'FinalizationRegistry', 'Iterator', 'SharedArrayBuffer', 'WebAssembly'])
    delete globalThis[name]

  // The host returns a function that ends a timer, but apps expect a number, so this maps each
  // number to its function. Timeouts and intervals share one count, which lets `stop` serve both.
  const timers = new Map()
  let count = 0
  // Hands errors from timers to the host, since no caller in the app could catch them.
  const guard = (run, rest) => {
    try {
      run(...rest)
    } catch (error) {
      host.onError(error)
    }
  }
  const after = (run, ms = 0, ...rest) => {
    const id = ++count
    const end = host.setTimeout(() => {
      // Forgets the timer before running it, so that the map holds only pending timers.
      timers.delete(id)
      guard(run, rest)
    }, ms)
    timers.set(id, end)
    return id
  }
  const every = (run, ms = 0, ...rest) => {
    const id = ++count
    timers.set(
      id,
      host.setInterval(() => guard(run, rest), ms),
    )
    return id
  }
  const stop = id => {
    // An unknown or finished id does nothing.
    timers.get(id)?.()
    timers.delete(id)
  }
  const now = () => host.now()
  Object.assign(globalThis, {
    global: globalThis,
    HermesInternal: {hasPromise: () => true},
    RN$Bridgeless: true,
    setTimeout: after,
    setInterval: every,
    clearTimeout: stop,
    clearInterval: stop,
    // Waits 16 ms, about one frame at 60 per second, and reads the time when the frame runs.
    requestAnimationFrame: run => after(() => run(now()), 16),
    cancelAnimationFrame: stop,
    nativePerformanceNow: now,
    nativeLoggingHook: host.onLog,
    atob: text => host.atob(text),
    btoa: text => host.btoa(text),
    TextEncoder: class TextEncoder {
      encode(text = '') {
        return new Uint8Array(host.encode(String(text)))
      }
    },
  })
  /** Closes the app: ends all timers. */
  return () => {
    for (const end of timers.values()) end()
    timers.clear()
  }
}
