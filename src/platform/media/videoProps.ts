import type {StyleProp, ViewStyle} from 'react-native'

export type VideoProps = {
  url: string
  /** Called when the first picture is visible. */
  onReady: () => void
  onFailed: () => void
  style?: StyleProp<ViewStyle>
}
