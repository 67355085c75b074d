import {backendOrigin} from '@/platform/address'
import type {Environment} from '@/values/enumerations'
import {AppConfig, paths} from './endpoints'

const segments: Record<Environment, string> = {dev: 'DE', qa: 'QA', prod: 'PR'}

const {services} = paths

/** Where each feature module reaches its back ends, by the environment that it was started for. */
export function moduleEndpoints(environment: Environment = AppConfig.environment, origin = backendOrigin()) {
  const segment = segments[environment]
  const peopleBase = `${origin}/people/TE1/${segment}/`
  const billImages = `${origin}/resources/bills/${segment}/`
  return {
    map: {base: `${origin}/map/`, pins: 'mapa/pines', details: 'mapa/ficha', favourites: 'mapa/favoritos'},
    courier: {
      peopleBase,
      securityBase: `${origin}/security/TEP1/`,
      imagesUrl: `${origin}/resources/courier/`,
      channel: 'telefono/personas/oneinput',
      configuration: 'configuracion',
    },
    homeEnergy: {
      base: `${origin}/energy/`,
      resourcesUrl: `${origin}/security/recursos/helvo/`,
      registerCode: 'location-codes/execute',
      locations: 'locations',
      readings: 'readings/locations',
    },
    store: {
      /** As the store's operations call the environment. */
      code: segment,
      channel: 'telefono/personas/storeinput',
      validation: 'telefono/personas/validatienda',
      imagesUrl: `${origin}/store-resources/imagenes-${segment.toLowerCase()}/`,
    },
    billPayment: {peopleBase, channel: services, imagesUrl: `${billImages}imagenes/`},
    remittances: {peopleBase, channel: services, imagesUrl: billImages},
    paymentMethods: {
      peopleBase,
      sitesBase: `${origin}/sites/PL1/ZIVUDAZ_P1_${segment}/${segment.toLowerCase()}/`,
      securityBase: `${origin}/security/MPA1/${segment}/`,
      list: paths.paymentMethods,
      remove: 'telefono/personas/formadepagoeliminar',
      favourite: 'telefono/personas/formadepagofavorita',
    },
    wallet: {
      peopleBase,
      securityBase: `${origin}/security/PER1/`,
      resourcesUrl: `${origin}/resources/wallet/`,
      sessions: 'telefono/personas/billeterasesiones',
      gateway: 'telefono/personas/billeteragatewayinput',
      certificate: `packages/dravi_billetera/lib/core/certificates/${environment}_public_certificate.pem`,
    },
    transitCard: {
      channel: 'telefono/personas/bipinput',
      /** The operator's public page of its totems. */
      topUpPoints: `${origin}/resources/zez/donde-puedo-cargar.php`,
    },
  }
}
