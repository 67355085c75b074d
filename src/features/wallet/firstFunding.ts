import {observable} from 'mobx'
import {perUser} from '../../session/perUser'

/** Whether somebody who has just opened a wallet is being offered to put their first money in. */
export const firstFunding = perUser(() => observable({isOffered: false}))
