/*
 * Builds the two banners of the courier pages, one for its home and one for tracking. A banner
 * joins an image and a link into the app with the texts of the modal that belongs to it.
 */
import {appLink, picture, poster} from '../server/links'

/**
 * The texts are spread last, so a key repeated there would replace the one above. `tiene_deeplink`
 * is fixed at true, hence a banner needs a link.
 */
const banner = (tipo_banner: string, url_imagen_banner: string, deeplink: string, texts: object) => ({
  tipo_banner,
  url_imagen_banner,
  deeplink,
  tiene_deeplink: true,
  ...texts,
})

export const courierBanners = [
  banner(
    'home_nimbo',
    poster('strip', 'truck', 'Envía 24/7 desde tu estación', 'Solo escanea y listo'),
    appLink('/mapa'),
    {
      url_imagen_modal: picture('truck'),
      titulo_modal: 'Envía a cualquier hora',
      subtitulo_modal: 'Las estaciones Orvel reciben tus paquetes 24/7',
      cuerpo_modal: 'Busca la estación más cercana, elige una bolsa y deja tu envío en el buzón. Nosotros lo llevamos.',
      texto_boton: 'Ver estaciones',
    },
  ),
  banner(
    'tracking_nimbo',
    poster('strip', 'coffee', 'Un café mientras esperas', 'Mira tus cupones Brio'),
    appLink('/cupones'),
    {
      url_imagen_modal: picture('coffee'),
      titulo_modal: 'Un café mientras esperas',
      subtitulo_modal: 'Usa tus cupones Brio en Tindra',
      cuerpo_modal: 'Revisa los cupones que tienes disponibles y úsalos en tu próxima visita.',
      texto_boton: 'Ver cupones',
    },
  ),
]
