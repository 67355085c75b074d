import {OrvelToastController} from '@/design/toast'
import type {ToastTypeEnum} from '@/values/enumerations'

/** Tells how something went; one notice at a time, unless the new one is to replace it. */
export function showCourierNotice(
  message: string,
  kind: ToastTypeEnum = 'error',
  {replaces = false, seconds = 3} = {},
): void {
  if (replaces || !OrvelToastController.state?.visible) OrvelToastController.showClosable(message, kind, seconds)
}
