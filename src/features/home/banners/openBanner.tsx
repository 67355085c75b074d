import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {ask} from '@/design/questions'
import {userDataState} from '@/session/appState'
import {redirectDynamicLink} from '@/session/links'
import type {Banner} from '@/session/userData'
import {fetchUserRecord} from '@/session/userRecord'
import {logBannerConversion, logBannerSelection, logHalfModalBannerView} from './bannerEvents'
import {HalfModalBannerSheet} from './HalfModalBannerSheet'

/** Opens a banner: a sheet with more text, or a link into the app. */
export function openBanner(banner: Banner): void {
  if (banner.tipo === 'HALFMODAL') {
    openHalfModal(banner)
    logBannerSelection(banner)
  }
  if (banner.tipo === 'DEEPLINK' && banner.url) void redirectDynamicLink(banner.url)
  logBannerConversion(banner)
}

/**
 * Opens the sheet of a banner from a link. If the banner is new and therefore unknown, loads the user's record again.
 */
export async function openBannerById(id: string): Promise<void> {
  const find = () => userDataState.current.informacionBannerVigente.find(candidate => candidate.id === id)
  if (!find() && !(await fetchOnPage(fetchUserRecord))) return
  const banner = find()
  if (banner?.tipo === 'HALFMODAL') openHalfModal(banner)
}

function openHalfModal(banner: Banner) {
  const {halfmodal} = banner
  if (!halfmodal) return
  ask(answer => <HalfModalBannerSheet banner={banner} content={halfmodal} onClose={answer} />, 'sheet')
  logHalfModalBannerView(banner.id)
}
