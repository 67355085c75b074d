import {openRoute} from '../../design/navigation'

/** The help centre fetches its sections itself, and tells when it can't. */
export const openHelpCentre = () => openRoute('/ayuda')
export {openHelpCentre as fetchHelpCenterArticles}
