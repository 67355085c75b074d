import type {StyleProp, ViewStyle} from 'react-native'

export type BarcodeFormat =
  'qrCode' | 'code128' | 'code39' | 'code93' | 'codabar' | 'dataMatrix' | 'ean8' | 'ean13' | 'itf' | 'upca' | 'upce'

export type CameraPermission = 'granted' | 'denied' | 'permanentlyDenied'

export type CameraViewProps = {
  /** Without it, all formats. */
  formats?: BarcodeFormat[]
  /** Zoom factor, limited by what the camera supports. */
  zoomLevel?: number
  /** False pauses the camera and switches off its light, for example below a dialog. */
  isOn?: boolean
  /** False keeps the camera picture, but reads no codes. */
  isReading: boolean
  /** Called again and again while the camera sees the same code. */
  onCode: (code: string) => void
  onReady: () => void
  onFailed: (error: unknown) => void
  style?: StyleProp<ViewStyle>
}
