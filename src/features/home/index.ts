export {orderHomePromotions} from './homePromotions'
export {followLink, StatusMessages} from './StatusMessages'

const screens = () => import('./screens')

/** Follows a link to a banner or a promotion. */
export const openInformativeDetailLink = async (link: {tipo?: string; id?: string}) =>
  (await screens()).openInformativeDetailLink(link)
