import addresses from '../settings.json'

/** The base addresses of the app's requests, by the names that features use. */
export const bases = {
  security: `${addresses.SECURITY_URL}/PER1/`,
  securityTep: `${addresses.SECURITY_URL}/TEP1/`,
  securityRoot: `${addresses.SECURITY_URL}/`,
  people: `${addresses.PEOPLE_URL}/TE1/PR/`,
  loyalty: `${addresses.LOYALTY_URL}/PER1/PR/`,
  rating: `${addresses.RATING_URL}/`,
  login: `${addresses.LOGIN_URL}/`,
  orchestration: `${addresses.ORCHESTRATION_URL}/orquestacion/`,
  sites: `${addresses.SITES_URL}/PL2/PR/`,
  paymentApp: `${addresses.PAYMENT_APP_URL}/`,
  ev: `${addresses.EV_URL}/`,
  map: `${addresses.MAP_URL}/`,
  energy: `${addresses.ENERGY_URL}/`,
  help: `${addresses.HELP_URL}/`,
  live: `${addresses.LIVE_URL}/te1/PR`,
  templates: `${addresses.LOYALTY_TEMPLATES_URL}/`,
  storeResources: `${addresses.STORE_RESOURCES_URL}/`,
  resources: '/resources/',
  /** Replaces external services. */
  platform: '/platform/',
  /** Controls of the local back end, which only this machine can use. */
  local: '/local/',
} as const

export type Base = keyof typeof bases

const roots = [...new Set(Object.values(bases).map(base => `/${base.split('/')[1]}/`))]

export const isApiPath = (path: string) => roots.some(root => path.startsWith(root))
