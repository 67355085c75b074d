import {View, type ImageStyle, type StyleProp, type ViewStyle} from 'react-native'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {Picture} from '@/design/Picture'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {storeModule} from '../StoreModule'

/** Some stores name whole addresses, the others files of the stores' own folder. */
export function pictureUrl(path: string): string {
  if (!path || storeModule().visit?.store.ubicacionOrigen === 'dizar') return path
  return moduleEndpoints().store.imagesUrl + path
}

type ProductPictureProps = {path: string; style: StyleProp<ViewStyle & ImageStyle>}

/** The whole product, whatever shape its picture has. */
export function ProductPicture({path, style}: ProductPictureProps) {
  if (!path) {
    return (
      <View style={style}>
        <Picture name={noPicture} width="100%" height="100%" />
      </View>
    )
  }
  return (
    <NetworkImage url={pictureUrl(path)} fit="contain" placeholder={noPicture} loading={imageGround} style={style} />
  )
}

export const noPicture = 'lib/assets/noimagen5.png'
