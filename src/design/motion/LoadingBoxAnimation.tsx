import {View} from 'react-native'
import {Motion} from './Motion'
import {Picture} from '../Picture'

const turn = [{degrees: 0}, {degrees: 360}]

/** A turning picture, shown while the app connects to an external service. */
export function LoadingBoxAnimation() {
  return (
    <View style={{padding: 8, alignSelf: 'center'}}>
      <Motion frames={turn} ms={2000} loops curve="ease-out">
        <Picture name="lib/assets/loading_box.png" width={96} height={96} />
      </Motion>
    </View>
  )
}
