import {OrvelToastController} from '@/design/toast'
import type {OrvelToastType} from '@/values/enumerations'

/** Shows a toast, which replaces an earlier one. */
export const showCourierNotice = (message: string, kind: OrvelToastType = 'error', seconds = 3): void =>
  OrvelToastController.showClosable(message, kind, seconds)
