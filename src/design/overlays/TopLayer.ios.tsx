import {FullWindowOverlay} from 'react-native-screens'
import type {TopLayerProps} from './topLayerProps'

/** A layer above everything. iOS shows dialogs above the app's own views, so it needs a separate window. */
export function TopLayer({children, isModal = false}: TopLayerProps) {
  return <FullWindowOverlay unstable_accessibilityContainerViewIsModal={isModal}>{children}</FullWindowOverlay>
}
