import type {ReactNode} from 'react'
import {FullWindowOverlay} from 'react-native-screens'

/** The system shows dialogs above the app's own views: only a window of its own lies over them. */
export function TopLayer({children}: {children: ReactNode}) {
  return <FullWindowOverlay>{children}</FullWindowOverlay>
}
