import type {ReactNode} from 'react'
import type {AnalyticsEventPair} from '@/platform/analytics'
import type {BarcodeFormat} from '@/platform/media/barcodes'

/** Options with which a feature opens the scanner. */
export type ScannerOptions = {
  /** Returns whether a scanned or typed code is accepted. */
  validator: (code: string) => boolean
  /**
   * Called with every code while the scanner stays open, and waits for the result. `close` closes the scanner. Without
   * `onCode` the first code closes it.
   */
  onCode?: (code: string, close: () => void) => unknown
  invalidCodeTitle?: string
  invalidCodeMessage?: string

  /** All formats when left out. */
  formats?: BarcodeFormat[]
  zoomLevel?: number

  /** The two texts below the camera. */
  instructionText?: string
  manualHintText?: string
  /** Replaces these two texts. */
  customText?: ReactNode
  /** Stands beside them and replaces the animation. */
  header?: ReactNode
  /** Stands at the lower edge and replaces the bar for typing a code. */
  bottomContent?: ReactNode
  /** Rendered on top of the camera. `isLocked` is true while a code is processed. */
  overlayBuilder?: (isLocked: boolean, close: () => void) => ReactNode
  /** Also shows the overlay without a camera, when codes can only be typed. */
  overlayStays?: boolean
  appBar?: ReactNode
  showCloseButton?: boolean
  /** `false` disables the system's back. */
  canPop?: boolean

  showManualEntry?: boolean
  maxCodeLength?: number
  manualEntryIcon?: ReactNode
  manualEntryText?: string
  /** Replaces that text. */
  manualEntryView?: ReactNode
  /** Event for opening the field for a code. */
  manualEntryEvent?: AnalyticsEventPair
  /** Event for a typed code. */
  analyticsEvent?: AnalyticsEventPair
}
