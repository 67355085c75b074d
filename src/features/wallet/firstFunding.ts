import {observable} from 'mobx'
import {perUser} from '../../session/perUser'

/** Of a wallet that has just been opened. */
export const firstFunding = perUser(() =>
  observable({
    /** The person is being offered to put their first money in. */
    isOffered: false,
    /** Once there is some, the wallet may become what they pay with. */
    asksForFavourite: false,
  }),
)
