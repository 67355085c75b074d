import {log} from '../log'

/**
 * Reloads the page if a new build has been released. A tab that stayed open may otherwise miss files of its old build.
 */
export async function reloadIfReplaced() {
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
