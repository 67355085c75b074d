import {openRoute, returnToRoute} from '@/design/navigation'
import type {Site} from '../siteRecords'

/** Opens the alias page above the home's dashboard. */
export function openAlias({id, address}: Site, isNew = false): void {
  returnToRoute('/energia-solar')
  openRoute('/energia-solar/alias', {id: id ?? '', address: address ?? '', isNew})
}
