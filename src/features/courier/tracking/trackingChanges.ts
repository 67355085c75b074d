import {isSignedOutOrCancelled, makeChange, notMade, unknownText, type Proof, type Unmade} from '@/network/change'
import {rememberPerson} from '@/network/credentials'
import {resultOf, type Answer} from '@/network/operation'
import {showCourierNotice} from '../courierNotice'
import type {TrackedShipment} from './trackedShipment'
import {fetchTrackingOrder, registerTrackingOrder, updateTrackingOrder} from './trackingApi'
import {tracking} from './TrackingStore'

const choices = ['alias', 'isFavorite', 'wantMail', 'wantPush', 'wantSms'] as const

/** The settings that the user can change for a shipment. */
export type TrackingChanges = Partial<Pick<TrackedShipment, (typeof choices)[number] | 'visible'>>

const inTracking = (
  changed: TrackedShipment,
  changes: TrackingChanges,
  before = tracking().shipments.value,
): Proof<TrackedShipment, TrackedShipment[]> => ({
  before,
  look: tracking().shipments.latest,
  shows(shipments) {
    const now = shipments.find(({orderId}) => orderId === changed.orderId)
    if (changed.visible === false) return (!now || now.visible === false) && changed
    const keys = Object.keys(changes) as (keyof TrackingChanges)[]
    return !!now && keys.every(key => now[key] === changes[key]) && {...now, ...changes}
  },
})

const isComplete = (shipment: TrackedShipment) => choices.every(choice => shipment[choice] !== undefined)

let earlier: Promise<unknown> = Promise.resolve()

/** Sends one update after the other, because each replaces all choices. */
function update(shipment: TrackedShipment, changes: TrackingChanges): Promise<Answer<TrackedShipment>> {
  const isSamePerson = rememberPerson()
  const updating = earlier.then(() => (isSamePerson() ? sendUpdate(shipment, changes) : notMade))
  earlier = updating.catch(() => undefined)
  return updating
}

/** Requests the current choices first, because another phone may have changed them, or the list may have left them out. */
async function sendUpdate(shipment: TrackedShipment, changes: TrackingChanges): Promise<Answer<TrackedShipment>> {
  if (changes.visible === false) return updateTrackingOrder({...shipment, ...changes})
  const latest = resultOf(await fetchTrackingOrder(shipment.orderId)) ?? {}
  const changed = {...shipment, ...differences(latest, shipment), ...differences(changes, shipment)}
  // If both responses leave out the alias, it is empty.
  changed.alias ??= ''
  return isComplete(changed) ? updateTrackingOrder(changed) : {...notMade, hasNotBegun: true}
}

/** Returns the choices of `now` that are known and differ from those of `before`. */
const differences = (now: Partial<TrackedShipment>, before: TrackedShipment): Partial<TrackedShipment> =>
  Object.fromEntries(
    choices.filter(key => now[key] !== undefined && now[key] !== before[key]).map(key => [key, now[key]]),
  )

/** Returns `false` when the change was not saved, after telling the user so. The functions below do the same. */
export async function followShipment(shipment: TrackedShipment, changes: TrackingChanges): Promise<boolean> {
  const followed = {...shipment, ...changes, visible: true}
  const answer = await makeChange(() => registerTrackingOrder(followed), inTracking(followed, changes))
  if (answer.kind !== 'answer') {
    tellUnsaved(answer, 'Hubo un error al guardar tu seguimiento, intentalo de nuevo más tarde.')
    return false
  }
  tracking().add(answer.data)
  showCourierNotice('¡Listo! Tu seguimiento quedó guardado', 'success')
  return true
}

export async function changeShipment(
  shipment: TrackedShipment,
  changes: TrackingChanges,
  options?: {showLoader: boolean},
): Promise<boolean> {
  const changed = {...shipment, ...changes}
  // The list may show the change already, as after a tap on the star.
  const proof = inTracking(changed, changes, [shipment])
  const answer = await makeChange(() => update(shipment, changes), proof, options)
  if (answer.kind === 'answer') tracking().take(answer.data)
  else tellUnsaved(answer, 'Hubo un error al actualizar tu seguimiento, intentalo de nuevo más tarde.')
  return answer.kind === 'answer'
}

/** Changes the star at once, and back again when that could not be saved. */
export async function toggleFavourite(shipment: TrackedShipment): Promise<boolean> {
  const isFavorite = !shipment.isFavorite
  tracking().take({...shipment, isFavorite})
  const isSaved = await changeShipment(shipment, {isFavorite}, {showLoader: false})
  if (!isSaved) {
    // The user may have changed the alias meanwhile.
    const {value: latest = shipment} = tracking().shipment(shipment.orderId)
    tracking().take({...latest, isFavorite: shipment.isFavorite})
  }
  return isSaved
}

export async function stopFollowing(shipment: TrackedShipment): Promise<boolean> {
  const isDone = await changeShipment(shipment, {visible: false})
  if (isDone) showCourierNotice('Has eliminado el seguimiento', 'success')
  return isDone
}

function tellUnsaved(answer: Unmade, otherwise: string) {
  if (isSignedOutOrCancelled(answer)) return
  if (answer.kind === 'refused') return showCourierNotice(answer.message || otherwise)
  const next = 'Míralo en tus seguimientos.'
  showCourierNotice(unknownText({whether: 'tu cambio se guardó', next}, answer.message), 'warning', 8)
}
