import {findPlace, suggestPlaces} from '@/platform/mapPlaces'
import type {ShipmentDraft} from '../ShipmentDraft'

/** A street was chosen by its name: its number, typed beside it, may lie kilometres from where the street was found. */
export async function locateHouse(draft: ShipmentDraft, ask = {suggestPlaces, findPlace}): Promise<void> {
  if (draft.delivery !== 'address' || draft.address.isNumberKnown) return
  const [first] = await ask.suggestPlaces(draft.fullAddress, {types: ['address'], country: 'cl'})
  // Where nobody knows the number, its street has to do.
  if (first?.placeId) draft.moveAddress(await ask.findPlace(first.placeId))
}
