import {accepted} from '../server/answers'

/** This channel has a place of its own for why something was not done. */
export const declined = (user_message: string, status_code = '400') => accepted({status_code, error: {user_message}})
