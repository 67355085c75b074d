import {AmplitudService} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {Banner} from '@/session/userData'

const most = 5

/** Returns the banners that the remote configuration lists, in its order. If it lists none of them, returns all. */
export function selectHomeBanners(
  banners: Banner[] = userDataState.current.informacionBannerVigente,
  order: unknown[] = appRemoteSettings.bannerOrder,
): Banner[] {
  const ordered = [...new Set(order)].flatMap(id => banners.findLast(banner => banner.id === id) ?? [])
  return (ordered.length ? ordered : banners).slice(0, most)
}

export async function logCurrentBanners(ids: string[]): Promise<void> {
  AmplitudService.identify({informacion_banner_vigente: ids})
  AmplitudService.logEvent('visualizacionBanner')
}
