import {setting} from './settings'

/** Origin of the local back end, without a trailing "/". */
export const localOrigin = () => setting('BACKEND_URL')
