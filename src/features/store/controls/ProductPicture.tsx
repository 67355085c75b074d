import {View, type ImageStyle, type StyleProp, type ViewStyle} from 'react-native'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {Picture} from '@/design/Picture'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {storeModule} from '../StoreModule'

/** Some catalogues contain complete URLs, the others file names in the stores' folder. */
export function pictureUrl(path: string): string {
  if (!path || storeModule().visit?.store.ubicacionOrigen === 'dizar') return path
  return moduleEndpoints().store.imagesUrl + path
}

type ProductPictureProps = {path: string; style: StyleProp<ViewStyle & ImageStyle>}

/** Fits the picture of a product into its box, without cropping. */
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
