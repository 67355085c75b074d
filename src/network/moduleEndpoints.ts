import {address} from '@/platform/address'
import type {Environment} from '@/values/enumerations'
import {AppConfig, paths} from './endpoints'

const segments: Record<Environment, string> = {dev: 'DE', qa: 'QA', prod: 'PR'}

const {services} = paths

/** Returns the addresses of each feature's back ends in an environment. */
export function moduleEndpoints(environment: Environment = AppConfig.environment) {
  const segment = segments[environment]
  const lowerSegment = segment.toLowerCase()
  const security = address('SECURITY_URL')
  const peopleBase = `${address('PEOPLE_URL')}/TE1/${segment}/`
  const billImages = `${address('BILLS_RESOURCES_URL')}/`
  return {
    map: {base: `${address('MAP_URL')}/`, pins: 'mapa/pines', details: 'mapa/ficha', favourites: 'mapa/favoritos'},
    courier: {
      peopleBase,
      securityBase: `${security}/TEP1/`,
      imagesUrl: `${address('COURIER_IMAGES_URL')}/`,
      channel: 'telefono/personas/oneinput',
      configuration: 'configuracion',
    },
    homeEnergy: {
      base: `${address('ENERGY_URL')}/`,
      resourcesUrl: `${security}/recursos/helvo/`,
      registerCode: 'location-codes/execute',
      locations: 'locations',
      readings: 'readings/locations',
    },
    store: {
      /** Name of the environment in the store's requests. */
      code: segment,
      channel: 'telefono/personas/storeinput',
      validation: 'telefono/personas/validatienda',
      imagesUrl: `${address('STORE_RESOURCES_URL')}/imagenes-${lowerSegment}/`,
    },
    billPayment: {peopleBase, channel: services, imagesUrl: `${billImages}imagenes/`},
    remittances: {peopleBase, channel: services, imagesUrl: billImages},
    paymentMethods: {
      peopleBase,
      sitesBase: `${address('SITES_URL')}/PL1/ZIVUDAZ_P1_${segment}/${lowerSegment}/`,
      securityBase: `${security}/MPA1/${segment}/`,
      list: paths.paymentMethods,
      remove: 'telefono/personas/formadepagoeliminar',
      favourite: 'telefono/personas/formadepagofavorita',
    },
    wallet: {
      peopleBase,
      securityBase: `${security}/PER1/`,
      resourcesUrl: `${address('WALLET_RESOURCES_URL')}/`,
      sessions: 'telefono/personas/billeterasesiones',
      gateway: 'telefono/personas/billeteragatewayinput',
      certificate: `packages/dravi_billetera/lib/core/certificates/${environment}_public_certificate.pem`,
    },
    transitCard: {
      channel: 'telefono/personas/bipinput',
      /** Web page of the operator that lists the places to top up a card. */
      topUpPoints: `${address('TRANSIT_CARD_WEBSITE_URL')}/donde-puedo-cargar.php`,
    },
  }
}
