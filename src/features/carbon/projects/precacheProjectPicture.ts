import {Image} from 'react-native'
import {log} from '@/platform/log'
import {pause} from '@/values/pause'
import {rendered, type AnyText} from '@/values/records'

const maxWaitMs = 5000

/** Returns whether the picture was loaded in time: a slow one must not hold up the others. */
export async function precacheProjectPicture({image}: {image: AnyText}): Promise<boolean> {
  const isThere = Image.prefetch(rendered(image)).then(
    () => true,
    error => {
      log.debug('[precacheProjectPicture] error ', error)
      return false
    },
  )
  return Promise.race([isThere, pause(maxWaitMs).then(() => false)])
}
