import type {StyleProp, ViewStyle} from 'react-native'

export type BarcodeFormat =
  'qrCode' | 'code128' | 'code39' | 'code93' | 'codabar' | 'dataMatrix' | 'ean8' | 'ean13' | 'itf' | 'upca' | 'upce'

export type CameraPermission = 'granted' | 'denied' | 'permanentlyDenied'

export type CameraViewProps = {
  /** Every format when left out. */
  formats?: BarcodeFormat[]
  /** How many times larger than without zoom, as far as the camera can. */
  zoomLevel?: number
  /** False while something else needs the whole attention: the camera rests, and its light goes out. */
  isOn?: boolean
  /** False lets the picture go on, but nobody reads it. */
  isReading: boolean
  /** Hears the same code again as long as the camera sees it. */
  onCode: (code: string) => void
  onReady: () => void
  onFailed: (error: unknown) => void
  style?: StyleProp<ViewStyle>
}
