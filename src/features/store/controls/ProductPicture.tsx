import {View, type ImageStyle, type StyleProp, type ViewStyle} from 'react-native'
import {imageGround, NetworkImage} from '../../../design/NetworkImage'
import {Picture} from '../../../design/Picture'
import {moduleEndpoints} from '../../../network/moduleEndpoints'
import {storeModule} from '../StoreModule'

/** Some stores name whole addresses, the others files of the stores' own folder. */
export function pictureUrl(path: string): string {
  if (!path || storeModule().visit?.store.ubicacionOrigen === 'dizar') return path
  return moduleEndpoints().store.imagesUrl + path
}

type ProductPictureProps = {
  path: string
  /** Not even the edges are cut off. */
  isWhole?: boolean
  style: StyleProp<ViewStyle & ImageStyle>
}

export function ProductPicture({path, isWhole, style}: ProductPictureProps) {
  if (!path) {
    return (
      <View style={style}>
        <Picture name={nothing} width="100%" height="100%" />
      </View>
    )
  }
  return (
    <NetworkImage
      url={pictureUrl(path)}
      fit={isWhole ? 'contain' : 'cover'}
      placeholder={nothing}
      loading={imageGround}
      style={style}
    />
  )
}

const nothing = 'lib/assets/noimagen5.png'
