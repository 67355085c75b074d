import {observable} from 'mobx'

/** Whether the recovery of an account has sent the person back to sign in; it outlives the session that ended there. */
export const signInOrigin = observable({fromRecovery: false})
