import {observable} from 'mobx'

/** Whether the user signs in after an account recovery. Not `perUser`, because the recovery ends the session. */
export const signInOrigin = observable({fromRecovery: false})
