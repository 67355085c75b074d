import {Image} from 'react-native'
import {log} from '../../platform/log'
import {pause} from '../../values/pause'

const patience = 5000

/** Resolves once a project's picture is there; one that fails or takes too long does not hold up the others. */
export async function precacheProjectPicture({codigoImagen}: {codigoImagen: string}): Promise<void> {
  const isThere = Image.prefetch(codigoImagen).catch(error => log.debug('[precacheProjectPicture] error ', error))
  await Promise.race([isThere, pause(patience)])
}
