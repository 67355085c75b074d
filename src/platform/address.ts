import {setting} from './settings'

/** Where the back end answers, without a trailing "/". */
export const backendOrigin = () => setting('BACKEND_URL')
