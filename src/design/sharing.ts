import {copyText} from '@/platform/phone/clipboard'
import {openShareSheet} from '@/platform/phone/share'
import {OrvelToastController} from './toast'

/** Opens the share sheet. Where there is none, copies the text and says so with `copiedMessage`. */
export async function shareOrCopy(text: string, subject: string, copiedMessage: string): Promise<void> {
  if (await openShareSheet(text, subject)) return
  if (await copyOrTell(text)) OrvelToastController.show(copiedMessage)
}

/** Copies a text and returns whether that was possible. If it was not, a toast tells the user. */
export async function copyOrTell(text: string): Promise<boolean> {
  const isCopied = await copyText(text)
  if (!isCopied) OrvelToastController.show('No pudimos copiar el texto. Tu navegador no lo permite.', 'error')
  return isCopied
}

/** Shares a text that invites friends. */
export const shareInvitation = (text: string, subject: string): Promise<void> =>
  shareOrCopy(text, subject, 'Copiamos tu invitación. Pégala donde quieras')
