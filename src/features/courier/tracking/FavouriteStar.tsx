/*
 * Draws the star of a shipment as a checkbox that bounces at once on a tap and then waits for the
 * change to be saved. Whether it is filled comes from the shipment, not from local state.
 */
import {useState} from 'react'
import {Motion} from '@/design/motion/Motion'
import {pageInFront} from '@/design/pageHandle'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {useBusyGuard} from '@/design/useBusyGuard'
import {openTrackingList} from './openTracking'
import type {TrackedShipment} from './trackedShipment'
import {toggleFavourite} from './trackingChanges'

export function FavouriteStar({shipment}: {shipment: TrackedShipment}) {
  const [taps, setTaps] = useState(0)
  const {isFavorite} = shipment
  // Disabled while it is saved, because the last request to arrive would win, not the last tap.
  const toggle = useBusyGuard(async () => {
    // A new count is a new key, which remounts Motion and replays the bounce. At 0 the frames
    // stand still.
    setTaps(taps + 1)
    // Taken before the wait, so that an unsuccessful change opens the list only if this page is
    // still in front.
    const page = pageInFront()
    if (!(await toggleFavourite(shipment)) && page.isInFront) openTrackingList()
  })
  return (
    <Tap onPress={toggle} label="Envío favorito" role="checkbox" checked={isFavorite}>
      <Motion key={taps} frames={taps ? [{}, {scale: 1.5}, {}] : [{}, {}]} ms={300}>
        <Picture name={isFavorite ? 'mini_start_icon.svg' : 'icon_star_outlined.svg'} size={24} />
      </Motion>
    </Tap>
  )
}
