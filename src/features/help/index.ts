import {openRoute} from '@/design/navigation'

/** Opens the help centre, which loads its sections itself. */
export const fetchHelpCenterArticles = () => openRoute('/ayuda')
