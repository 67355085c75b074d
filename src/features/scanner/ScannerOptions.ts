import type {ReactNode} from 'react'
import type {AnalyticsEventPair} from '@/platform/analytics'
import type {BarcodeFormat} from '@/platform/media/barcodes'

export type ScannerOptions = {
  /** Returns whether a scanned or typed code is accepted. */
  validator: (code: string) => boolean
  /**
   * Called with every code while the scanner stays open, and waits for the result. `close` closes the scanner. Without
   * `onCode` the first code closes it.
   */
  onCode?: (code: string, close: () => void) => unknown
  /** Calls `onCode` again while a code stays before the camera, because the user may need the same thing twice. */
  repeats?: boolean
  invalidCodeTitle?: string
  invalidCodeMessage?: string

  /** The formats of codes that are read. Default: all. */
  formats?: BarcodeFormat[]
  zoomLevel?: number

  /** The two texts below the camera. */
  instructionText?: string
  manualHintText?: string
  /** Replaces `instructionText` and `manualHintText`. */
  customText?: ReactNode
  /** Shown beside the texts, in place of the animation. */
  header?: ReactNode
  /** Shown at the lower edge, in place of the bar for typing a code. */
  bottomContent?: ReactNode
  /** Rendered on top of the camera. `isLocked` is true while a code is processed. */
  overlayBuilder?: (isLocked: boolean, close: () => void) => ReactNode
  /** Keeps the overlay when there is no camera and codes can only be typed. */
  overlayStays?: boolean
  appBar?: ReactNode
  showCloseButton?: boolean
  /** `false` disables the system's back. */
  canPop?: boolean

  showManualEntry?: boolean
  maxCodeLength?: number
  manualEntryIcon?: ReactNode
  manualEntryText?: string
  /** Replaces `manualEntryText`. */
  manualEntryView?: ReactNode
  /** Logged when the user opens the field for typing a code. */
  manualEntryEvent?: AnalyticsEventPair
  /** Logged when the user has typed a code. */
  analyticsEvent?: AnalyticsEventPair
}
