/*
 * Shows a level below the first, which arrives complete in the route's params, so no sections are
 * loaded again.
 */
import {HelpCenterFrame} from './HelpCenterFrame'
import type {HelpCenterLevel} from './HelpCenterLevel'
import {HelpCenterList} from './HelpCenterList'

export function HelpCenterSectionPage({route: {params}}: {route: {params: HelpCenterLevel}}) {
  return (
    <HelpCenterFrame trail={params.trail}>
      <HelpCenterList level={params} />
    </HelpCenterFrame>
  )
}
