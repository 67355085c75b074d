import {accepted} from '../server/answers'

/** Refuses an operation. This channel has the reason in `error`. */
export const declined = (user_message: string, status_code = '400') => accepted({status_code, error: {user_message}})
