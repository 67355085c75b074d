import {AppConfig} from '@/network/endpoints'
import {launchURL} from '@/platform/launchURL'

const site = `${AppConfig.endpoints.websiteUrl}/nimbo-express`

/** The courier's own web site. */
export const courierPages = {
  name: 'nimboexpress.example',
  tracking: `${site}/seguimiento/?n_seguimiento=`,
  dangerousGoods: `${site}/centro-de-ayuda/mercancias-peligrosas/`,
  terms: `${site}/terminos-y-condiciones/`,
  privacy: `${site}/politica-de-privacidad/`,
}

const supportNumber = '56900000601'

/** A chat with the people of the courier. */
export const openWhatsAppHelp = () => launchURL(`https://wa.me/${supportNumber}`, 'externalNonBrowserApplication')
