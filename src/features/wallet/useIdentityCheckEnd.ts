import {useEffect} from 'react'
import {currentPageName, type RouteName} from '@/design/navigation'
import {poll} from '@/network/poll'
import {fetchUserRecord} from '@/session/userRecord'
import {followUpIdentityCheck, goOnToWallet} from './openWallet'

/**
 * For a page that says that the identity check is still running: once it has ended, closes the page with `leave` and goes on
 * to the wallet.
 */
export function useIdentityCheckEnd(route: RouteName, leave: () => unknown) {
  useEffect(() => {
    const isHere = () => currentPageName() === route
    const look = async () => {
      // While the user is on another page, polling goes on without a message.
      if (!isHere() || (await followUpIdentityCheck())) return 'again'
      await fetchUserRecord()
      if (!isHere()) return 'again'
      leave()
      void goOnToWallet()
      return 'done'
    }
    const looking = poll(look, {every: 5000, firstAfter: 5000})
    return looking.stop
  }, [route, leave])
}
