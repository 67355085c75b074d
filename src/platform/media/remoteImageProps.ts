import type {ImageStyle, StyleProp} from 'react-native'

export type RemoteImageProps = {
  url: string
  fit: 'cover' | 'contain'
  /** Replaces the colour of all parts that are not transparent. */
  tint?: string
  onLoad: () => void
  onError: () => void
  style: StyleProp<ImageStyle>
}
