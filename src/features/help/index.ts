import {openRoute} from '@/design/navigation'

/** Opens the help centre, which fetches its sections itself and tells when it can't. */
export const fetchHelpCenterArticles = () => openRoute('/ayuda')
