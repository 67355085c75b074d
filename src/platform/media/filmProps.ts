import type {StyleProp, ViewStyle} from 'react-native'

export type VideoProps = {
  url: string
  /** Runs once it can be seen. */
  onReady: () => void
  /** It cannot be shown. */
  onFailed: () => void
  style?: StyleProp<ViewStyle>
}
