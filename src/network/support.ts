import {launchURL} from '@/platform/launchURL'
import {AppConfig} from './endpoints'

/** Opens a chat with the support. `message` is its first text. */
export function openSupportChat(message = ''): Promise<void> {
  const chat = `https://wa.me/${AppConfig.supportWhatsappNumber}`
  return launchURL(message ? `${chat}?text=${encodeURIComponent(message)}` : chat)
}

export const callSupport = () => launchURL(`tel:${AppConfig.supportPhone.dialled}`)
