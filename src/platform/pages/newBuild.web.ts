import {log} from '../log'

/**
 * Loads a file of this build into the browser's cache. If the server no longer has the file, a new build has replaced
 * this one, and the page is reloaded. A request without a response proves nothing, so the user stays where they are.
 */
export async function fetchOwnFile(address: string) {
  const response = await fetch(address)
  if (response.status === 404) void reloadIfReplaced()
  if (!response.ok) throw new Error(`${address}: HTTP ${response.status}`)
  await response.arrayBuffer()
}

async function reloadIfReplaced() {
  try {
    const response = await fetch('/', {cache: 'no-store'})
    if (!response.ok) return
    const page = new DOMParser().parseFromString(await response.text(), 'text/html')
    // Reloading the same build would only fail again.
    if (page.querySelector('script[src]') && buildOf(page) !== buildOf(document)) location.reload()
  } catch (error) {
    log.debug('[reloadIfReplaced] offline: ', error)
  }
}

/** The import map names all scripts of a build, so it identifies the build. */
const buildOf = (page: Document) =>
  [...page.querySelectorAll('script[src], script[type=importmap]')]
    .map(script => script.getAttribute('src') ?? script.textContent)
    .join()
