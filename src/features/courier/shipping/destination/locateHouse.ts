import {findPlace, suggestPlaces} from '@/platform/mapPlaces'
import type {ShipmentDraft} from '../ShipmentDraft'

/** Finds the typed house number, which may lie kilometres from the place that was found for its street. */
export async function locateHouse(draft: ShipmentDraft, ask = {suggestPlaces, findPlace}): Promise<void> {
  if (draft.delivery !== 'address' || draft.address.isNumberKnown) return
  const [first] = await ask.suggestPlaces(draft.fullAddress, {types: ['address'], country: 'cl'})
  // An unknown number keeps the place of the street.
  if (first?.placeId) draft.moveAddress(await ask.findPlace(first.placeId))
}
