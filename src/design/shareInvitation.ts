import {shareText} from '@/platform/phone/share'
import {OrvelToastController} from './toast'

/** Shares a text that invites friends. If it was only copied, a toast says so. */
export async function shareInvitation(text: string, subject: string): Promise<void> {
  const outcome = await shareText(text, subject)
  if (outcome === 'copied') OrvelToastController.show('Copiamos tu invitación. Pégala donde quieras')
}
