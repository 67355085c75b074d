import {pause} from '@/values/pause'
import {fetchOwnFile} from './newBuild.web'

/** Files that are loaded or being loaded, by URL. At first, those of the first screens, which the page itself names. */
const fetched = new Map<string, Promise<void>>(
  [...document.querySelectorAll<HTMLScriptElement | HTMLLinkElement>('script[src], link[rel=modulepreload]')].map(
    element => ['src' in element ? element.src : element.href, Promise.resolve()],
  ),
)
/** Modules whose import failed. The browser remembers the failure, so only reloading the page can load them. */
const failedImports = new Set<string>()
/** Modules that have been imported, by the source text of their `import()`, which names the file and the export. */
const modules = new Map<string, unknown>()

/**
 * The production build wraps each `import()` in this function (see vite.config.mts). Browsers remember a module that
 * could not be loaded, and never request it again. So its files are fetched first: only when all of them lie in the
 * browser's cache is the module imported.
 *
 * A module that is already there is returned at once. The browser would return it in a later task, so that a tap would
 * open its page one frame later.
 */
export async function importFetched<Module>(load: () => Promise<Module>, files: string[] = []): Promise<Module> {
  const source = String(load)
  if (modules.has(source)) return modules.get(source) as Module
  const addresses = files.map(file => import.meta.resolve(`/${file}`))
  await Promise.all(addresses.map(fetchOnce))
  const key = files.join()
  if (failedImports.has(key)) {
    location.reload()
    return new Promise(() => {})
  }
  try {
    const module = await inTime(load())
    modules.set(source, module)
    return module
  } catch (error) {
    failedImports.add(key)
    for (const address of addresses) fetched.delete(address)
    throw error
  }
}

function fetchOnce(address: string): Promise<void> {
  const known = fetched.get(address)
  if (known) return known
  const fetching = inTime(fetchOwnFile(address)).catch(error => {
    fetched.delete(address)
    throw error
  })
  fetched.set(address, fetching)
  return fetching
}

const maxLoadMs = 30_000

/** Rejects when the task takes too long. Its request continues, so that the next attempt finds more in the cache. */
const inTime = <T>(task: Promise<T>) =>
  Promise.race([
    task,
    pause(maxLoadMs).then(() => {
      throw new Error('No response')
    }),
  ])
