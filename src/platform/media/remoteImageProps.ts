import type {ImageStyle, StyleProp} from 'react-native'

export type RemoteImageProps = {
  url: string
  fit: 'cover' | 'contain'
  /** Every part that is not transparent takes this colour. */
  tint?: string
  onLoad: () => void
  onError: () => void
  style: StyleProp<ImageStyle>
}
