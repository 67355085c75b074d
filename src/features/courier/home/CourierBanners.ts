import {makeAutoObservable} from 'mobx'
import {Image} from 'react-native'
import {AppConfig} from '@/network/endpoints'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askPath, resultOf} from '@/network/operation'
import {launchURL} from '@/platform/launchURL'
import {log} from '@/platform/log'
import {redirectDynamicLink} from '@/session/links'
import {perUser} from '@/session/perUser'
import {byCode, CrossSellBannerType, CrossSellConfiguration, CrossSellSection} from '@/values/enumerations'
import {flag, list, or, record, text, textOrNone, type Read} from '@/values/records'

const readBanner = record({
  url_imagen_banner: text,
  /** The back end writes it with or without "_nimbo" at the end. */
  tipo_banner: (value): CrossSellBannerType =>
    byCode(CrossSellBannerType, `${text(value).replace(/_nimbo$/, '')}_nimbo`, 'unknown'),
  deeplink: textOrNone,
  tiene_deeplink: or(flag, false),
  url_imagen_modal: textOrNone,
  titulo_modal: textOrNone,
  subtitulo_modal: textOrNone,
  cuerpo_modal: textOrNone,
  texto_boton: textOrNone,
})

export type CourierBanner = Read<typeof readBanner>

/** The banners on the courier's pages. */
class CourierBanners {
  banners: CourierBanner[] = []

  constructor() {
    makeAutoObservable(this)
  }

  /** Loads the banners. Without a response the earlier ones stay. */
  async load() {
    const {securityBase, configuration} = moduleEndpoints().courier
    const body = {configuraciones: [CrossSellConfiguration.banners], seccion: CrossSellSection.nimboExpress}
    const read = record({banners: or(list(readBanner), [])})
    const data = resultOf(await askPath(configuration, body, read, {baseUrl: securityBase}))
    if (data) this.take(data.banners)
  }

  private take(banners: CourierBanner[]) {
    // The second picture is only needed once the user opens the banner: loaded early, it shows at once.
    if (!this.banners.length) {
      for (const {url_imagen_modal: url} of banners) {
        if (url) Image.prefetch(url).catch(error => log.error('[CourierBanners] error ', error))
      }
    }
    this.banners = banners
  }

  firstAt(place: CrossSellBannerType) {
    return this.banners.find(({tipo_banner}) => tipo_banner === place)
  }
}

export const courierBanners = perUser(() => new CourierBanners())

/** Opens a banner's link: the app's own links in the app, all others outside. */
export async function openBannerLink({deeplink}: CourierBanner): Promise<void> {
  if (!URL.canParse(deeplink)) return
  const {protocol, host} = new URL(deeplink)
  if (!/^https?:$/.test(protocol) || !host) return
  const {dynamicLinkDomain, appLinkDomain} = AppConfig.endpoints
  const isOwn = [dynamicLinkDomain, appLinkDomain].includes(`${protocol}//${host}`)
  if (!isOwn) return launchURL(deeplink, 'externalApplication')
  await redirectDynamicLink(deeplink)
}
