import {findPlace, suggestPlaces} from '@/platform/mapPlaces'
import type {ShipmentDraft} from '../ShipmentDraft'

/** Finds the typed house number, which may lie kilometres from the place that was found for its street. */
export async function locateHouse(draft: ShipmentDraft, ask = {suggestPlaces, findPlace}): Promise<void> {
  if (draft.delivery !== 'address' || draft.address.isNumberKnown) return
  const find = async (address: string) => {
    const [first] = await ask.suggestPlaces(address, {types: ['address'], country: 'cl'})
    return first?.placeId ? ask.findPlace(first.placeId) : undefined
  }
  // An unknown number has the place of its street: the address may still have that of an earlier number.
  const place = (await find(draft.fullAddress)) ?? (await find(draft.address.street))
  if (place) draft.moveAddress(place)
}
