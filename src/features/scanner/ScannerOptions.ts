import type {ReactNode} from 'react'
import type {AnalyticsEventPair} from '@/platform/analytics'
import type {BarcodeFormat} from '@/platform/media/barcodes'

/** How a feature sets up the scanner that it opens. */
export type ScannerOptions = {
  /** Which codes it takes, read or typed. */
  validator: (code: string) => boolean
  /**
   * Gets every code while the scanner stays open and waits for it; `close` ends the scan. Without it the first code
   * closes the scanner.
   */
  onCode?: (code: string, close: () => void) => unknown
  invalidCodeTitle?: string
  invalidCodeMessage?: string

  /** Every format when left out. */
  formats?: BarcodeFormat[]
  zoomLevel?: number

  /** The two texts of the panel under the camera. */
  instructionText?: string
  manualHintText?: string
  /** In the place of these two texts. */
  customText?: ReactNode
  /** Beside them, in the place of the animation. */
  header?: ReactNode
  /** At the lower edge, in the place of the way to type the code. */
  bottomContent?: ReactNode
  /** Over the camera; `isLocked` while a code is being dealt with. */
  overlayBuilder?: (isLocked: boolean, close: () => void) => ReactNode
  /** Who types the codes, because there is no camera, sees it too. */
  overlayStays?: boolean
  appBar?: ReactNode
  showCloseButton?: boolean
  /** False keeps the system's back from leaving. */
  canPop?: boolean

  showManualEntry?: boolean
  maxCodeLength?: number
  manualEntryIcon?: ReactNode
  manualEntryText?: string
  /** In the place of that text. */
  manualEntryView?: ReactNode
  /** Sent when the person starts to type a code. */
  manualEntryEvent?: AnalyticsEventPair
  /** Sent with the code that was typed. */
  analyticsEvent?: AnalyticsEventPair
}
