import {FullWindowOverlay} from 'react-native-screens'
import type {TopLayerProps} from './topLayerProps'

/** The system shows dialogs above the app's own views: only a window of its own lies over them. */
export function TopLayer({children, isModal = false}: TopLayerProps) {
  return <FullWindowOverlay unstable_accessibilityContainerViewIsModal={isModal}>{children}</FullWindowOverlay>
}
