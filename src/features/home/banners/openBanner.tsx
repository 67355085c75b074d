import {ask} from '@/design/questions'
import {userDataState} from '@/session/appState'
import {redirectDynamicLink} from '@/session/links'
import type {Banner} from '@/session/userData'
import {logBannerConversion, logBannerSelection, logHalfModalBannerView} from './bannerEvents'
import {HalfModalBannerSheet} from './HalfModalBannerSheet'

/** The tap on a banner: a sheet that tells more, or a link into the app. */
export function openBanner(banner: Banner): void {
  if (banner.tipo === 'HALFMODAL') {
    openHalfModal(banner)
    logBannerSelection(banner)
  }
  if (banner.tipo === 'DEEPLINK' && banner.url) void redirectDynamicLink(banner.url)
  logBannerConversion(banner)
}

/** A link to a banner: only what has a sheet of its own opens. */
export function openBannerById(id: string): void {
  const banner = userDataState.current.informacionBannerVigente.find(candidate => candidate.id === id)
  if (banner?.tipo === 'HALFMODAL') openHalfModal(banner)
}

function openHalfModal(banner: Banner) {
  const {halfmodal} = banner
  if (!halfmodal) return
  ask(answer => <HalfModalBannerSheet banner={banner} content={halfmodal} onClose={answer} />, 'sheet')
  logHalfModalBannerView(banner.id)
}
