import {OrvelToastController} from '@/design/toast'
import type {ToastTypeEnum} from '@/values/enumerations'

/** Tells how something went, in the place of what was told before. */
export const showCourierNotice = (message: string, kind: ToastTypeEnum = 'error', seconds = 3): void =>
  OrvelToastController.showClosable(message, kind, seconds)
