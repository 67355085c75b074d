/*
 * Builds the links to the courier's web pages and support chat from the app's settings.
 */
import {address} from '@/platform/address'
import {launchURL} from '@/platform/launchURL'
import {setting} from '@/platform/settings'

/**
 * Read once, when the module loads. `tracking` ends in "=", so callers append the shipment's
 * number to it.
 */
const site = address('COURIER_WEBSITE_URL')

/** The courier's own web site. */
export const courierPages = {
  name: setting('COURIER_WEBSITE_NAME'),
  tracking: `${site}/seguimiento/?n_seguimiento=`,
  dangerousGoods: `${site}/centro-de-ayuda/mercancias-peligrosas/`,
  terms: `${site}/terminos-y-condiciones/`,
  privacy: `${site}/politica-de-privacidad/`,
}

/** Opens a chat with the courier's support. */
export const openWhatsAppHelp = () =>
  launchURL(`https://wa.me/${setting('COURIER_WHATSAPP')}`, 'externalNonBrowserApplication')
