import {OrvelToastController} from '@/design/toast'
import type {OrvelToastType} from '@/values/enumerations'

/** Tells how something went, in the place of what was told before. */
export const showCourierNotice = (message: string, kind: OrvelToastType = 'error', seconds = 3): void =>
  OrvelToastController.showClosable(message, kind, seconds)
