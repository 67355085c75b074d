import {View} from 'react-native'
import {Picture} from './Picture'

/** The loading indicator: the brand's logo with a turning drop. */
export function OrvelLoader({size}: {size: number}) {
  if (size <= 0) return null
  return (
    <View role="progressbar" aria-label="Cargando" style={{alignSelf: 'center'}}>
      <Picture name="lib/assets/anim/loader_orvel.json" width={size} height={size} />
    </View>
  )
}
