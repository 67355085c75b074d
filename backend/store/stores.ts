import {sites, type Site} from '../stations/sites'

/** Returns the id with which the app requests the catalogue of a store. It ends with a check digit. */
function catalogueIdOf(storeCode: number) {
  const digits = `501${storeCode}`
  return digits + (Number(digits) % 9 || 9)
}

export type StoreSite = Site & {store: NonNullable<Site['store']>}

const hasStore = (site: Site): site is StoreSite => site.store?.kind === 'TINDRA'

const stores = new Map(sites.filter(hasStore).map(site => [catalogueIdOf(site.store.code), site]))

/** Returns `undefined` for an unknown id. */
export const storeWith = (catalogueId: string) => stores.get(catalogueId)
export const storeAt = (location: string) => [...stores.values()].find(({code}) => String(code) === location)

export const locationOf = (site: StoreSite) => ({
  ubicacionId: String(site.code),
  ubicacionDireccion: site.address,
  ubicacionLongitud: String(site.longitude),
  ubicacionLatitud: String(site.latitude),
  ubicacionNombreApp: site.store.name,
  ubicacionIdExterno: String(site.store.code),
  codigoEmpresa: 'TINDRA',
  tipoOperacionComercial: 'SCANGO',
  ubicacionComuna: site.city,
  tipoOrigen: 'SCANGO',
  ubicacionOrigen: '',
})
