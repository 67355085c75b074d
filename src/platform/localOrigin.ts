import {setting} from './settings'

/** Where the local back end answers, without a trailing "/". */
export const localOrigin = () => setting('BACKEND_URL')
