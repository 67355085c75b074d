import {Image} from 'react-native'
import {log} from '@/platform/log'
import {pause} from '@/values/pause'
import {rendered, type AnyText} from '@/values/records'

const patience = 5000

/** Tells whether a project's picture is there; one that takes too long counts as failed and does not hold up the others. */
export async function precacheProjectPicture({image}: {image: AnyText}): Promise<boolean> {
  const isThere = Image.prefetch(rendered(image)).then(
    () => true,
    error => {
      log.debug('[precacheProjectPicture] error ', error)
      return false
    },
  )
  return Promise.race([isThere, pause(patience).then(() => false)])
}
