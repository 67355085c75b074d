import {isOpen, navigation} from '../design/navigation'
import {fetchPictures} from '../design/Picture'
import {intro} from '../features/account/routes'
import {home} from '../features/home/routes'

/** While somebody waits for their code, the screens that follow arrive. */
export function fetchAhead(): void {
  const stop = navigation.addListener('state', () => {
    if (!isOpen('/ingreso/codigo')) return
    stop()
    // Whatever does not arrive is fetched again when it is opened.
    for (const fetch of [fetchPictures, intro.fetch, home.fetch]) fetch().catch(() => undefined)
  })
}
