import {tellNoDocument} from '@/design/controls/documentLink'
import {launchURL} from '@/platform/launchURL'

/** Opens a legal document, or says that the wallet has left out its address. */
export async function openDocument(url = '', mode?: Parameters<typeof launchURL>[1]): Promise<void> {
  await (url ? launchURL(url, mode) : tellNoDocument())
}
