import {openRoute, returnToRoute} from '@/design/navigation'
import type {Site} from '../siteRecords'

/** Opens the page on which the user names a home, on top of the dashboard. */
export function openAlias({id, address}: Site, isNew = false): void {
  returnToRoute('/energia-solar')
  openRoute('/energia-solar/alias', {id: id ?? '', address: address ?? '', isNew})
}
