import {log} from '../platform/log'
import {showAlert} from './dialogs'
import {showWaiting} from './waiting'

/** Pages that come with their first use: `await fetchPages(() => import('./pages'))`. Nothing when that has failed. */
export async function fetchPages<Pages>(load: () => Promise<Pages>): Promise<Pages | undefined> {
  const stopWaiting = showWaiting()
  const pages = await load().catch(error => log.error('[fetchPages] They could not be loaded: ', error))
  stopWaiting()
  if (pages) return pages
  await showAlert({
    kind: 'error',
    title: 'Tuvimos un problema',
    message: 'Error inesperado, compruebe su conexión a internet',
    primaryLabel: 'Entendido',
  })
  return undefined
}
