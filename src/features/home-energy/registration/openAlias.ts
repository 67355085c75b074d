import {openRoute, returnToRoute} from '@/design/navigation'
import type {Site} from '../siteRecords'

/** Asks for a name. The page behind is that of the home by now. */
export function openAlias({id, address}: Site, isNew = false): void {
  returnToRoute('/energia-solar')
  openRoute('/energia-solar/alias', {id: id ?? '', address: address ?? '', isNew})
}
