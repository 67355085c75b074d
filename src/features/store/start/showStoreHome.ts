import {isOpen, openRoute, replaceRoute, returnToRoute} from '../../../design/navigation'

/** One store at a time: whoever opens a second one finds it in the place of the first. */
export function showStoreHome({replaces = false} = {}): void {
  if (isOpen('/tindra')) returnToRoute('/tindra')
  else (replaces ? replaceRoute : openRoute)('/tindra')
}
