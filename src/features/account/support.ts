/*
 * Opens a phone call or a WhatsApp chat with support through a URL.
 */
import {AppConfig} from '../../network/endpoints'
import {launchURL} from '../../platform/launchURL'

export const callSupport = () => launchURL(`tel:${AppConfig.supportPhone.dialled}`)
export const writeToSupport = () => launchURL(`https://wa.me/${AppConfig.supportWhatsappNumber}`)
