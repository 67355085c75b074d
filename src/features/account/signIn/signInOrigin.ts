import {observable} from 'mobx'

/** Whether the user signs in again after an account recovery. Outlives the session that ended with it. */
export const signInOrigin = observable({fromRecovery: false})
