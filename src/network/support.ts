import {launchURL} from '@/platform/launchURL'
import {AppConfig} from './endpoints'

/** A chat with the support, begun with this message if there is one. */
export function openSupportChat(message = ''): Promise<void> {
  const chat = `https://wa.me/${AppConfig.supportWhatsappNumber}`
  return launchURL(message ? `${chat}?text=${encodeURIComponent(message)}` : chat)
}

export const callSupport = () => launchURL(`tel:${AppConfig.supportPhone.dialled}`)
