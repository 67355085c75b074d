import {currentPageName} from '@/design/navigation'

/** Whether the person looks at the wallet's home, whatever dialog or sheet lies over it. */
export const isAtHome = () => currentPageName() === '/orvelpay'
