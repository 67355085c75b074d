import {View} from 'react-native'
import {Picture} from './Picture'

/** The loading indicator: the brand's logo with a turning drop. On dark backgrounds it needs a `color`. */
export function OrvelLoader({size, color}: {size: number; color?: string}) {
  if (size <= 0) return null
  return (
    <View role="progressbar" aria-label="Cargando" style={{alignSelf: 'center'}}>
      <Picture name="lib/assets/anim/loader_orvel.json" width={size} height={size} color={color} />
    </View>
  )
}
