/** The base addresses that the app calls, by the names that features use in their addresses. */
export const bases = {
  security: '/security/PER1/',
  securityTep: '/security/TEP1/',
  securityRoot: '/security/',
  people: '/people/TE1/PR/',
  loyalty: '/loyalty/PER1/PR/',
  rating: '/loyalty/',
  login: '/login/',
  orchestration: '/orchestration/orquestacion/',
  sites: '/sites/PL2/PR/',
  paymentApp: '/payment-app/',
  ev: '/ev/',
  map: '/map/',
  energy: '/energy/',
  help: '/help/',
  live: '/live/te1/PR',
  templates: '/templates/',
  storeResources: '/store-resources/',
  resources: '/resources/',
  /** Stand-ins for outside companies. */
  platform: '/platform/',
  /** Controls that exist only in this back end; they answer this machine alone. */
  local: '/local/',
} as const

export type Base = keyof typeof bases

const roots = [...new Set(Object.values(bases).map(base => `/${base.split('/')[1]}/`))]

export const isApiPath = (path: string) => roots.some(root => path.startsWith(root))
