import {AppConfig} from '../../../network/endpoints'
import {launchURL} from '../../../platform/launchURL'

/** A chat with the support, begun with this message if there is one. */
export function openSupportChat(message = ''): Promise<void> {
  const chat = `https://wa.me/${AppConfig.supportWhatsappNumber}`
  return launchURL(message ? `${chat}?text=${encodeURIComponent(message)}` : chat)
}

/** The number with its country: whoever is abroad reaches it too. */
export const callContactCentre = () => launchURL(`tel:+56${AppConfig.supportPhone.dialled}`)
