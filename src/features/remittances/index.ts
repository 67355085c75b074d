import {fetchPages} from '@/design/fetchPages'

/** Opens transfers abroad on one of their tabs. */
export const openRemittancesModule = async (tab?: number) =>
  (await fetchPages(() => import('./openRemittances')))?.openRemittancesModule(tab)
