import {log} from '../log'

/** A tab that stays open over a release may miss files of its own build: the new one then takes its place. */
export async function reloadIfReplaced() {
  try {
    const response = await fetch('/', {cache: 'no-store'})
    if (!response.ok) return
    const page = new DOMParser().parseFromString(await response.text(), 'text/html')
    // The same build would only fail again.
    if (page.querySelector('script[src]') && buildOf(page) !== buildOf(document)) location.reload()
  } catch (error) {
    log.debug('[reloadIfReplaced] offline: ', error)
  }
}

/** The import map names all scripts of a build. */
const buildOf = (page: Document) =>
  [...page.querySelectorAll('script[src], script[type=importmap]')]
    .map(script => script.getAttribute('src') ?? script.textContent)
    .join()
