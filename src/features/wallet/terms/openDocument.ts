import {OrvelToastController} from '@/design/toast'
import {launchURL} from '@/platform/launchURL'

/** Opens a legal document, or says that the wallet has left out its address. */
export function openDocument(url = '', mode?: Parameters<typeof launchURL>[1]): Promise<void> | void {
  if (url) return launchURL(url, mode)
  OrvelToastController.show('No pudimos abrir el documento. Inténtalo más tarde.', 'error', 3)
}
