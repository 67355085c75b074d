import {log} from '../log'

/** A tab that is left open for long asks for scripts that are gone: a newer build has taken the place of its own. */
export function followNewBuilds() {
  const own = scriptsOf(document)
  const listen = ({target}: Event) => {
    if (target instanceof HTMLScriptElement) void reloadIfReplaced(own)
  }
  // What fails to load tells nobody but the window, and only before anybody else.
  addEventListener('error', listen, true)
}

async function reloadIfReplaced(own: string[]) {
  try {
    const answer = await fetch('/', {cache: 'no-store'})
    if (!answer.ok) return
    const present = scriptsOf(new DOMParser().parseFromString(await answer.text(), 'text/html'))
    // The same scripts would only fail again.
    if (present.length && present.some(script => !own.includes(script))) location.reload()
  } catch (error) {
    log.debug('[followNewBuilds] no line: ', error)
  }
}

const scriptsOf = (page: Document) =>
  [...page.querySelectorAll('script[src]')].map(script => script.getAttribute('src')!)
