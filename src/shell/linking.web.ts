import type {LinkingOptions} from '@react-navigation/native'
import {screenAddresses} from '@/platform/pages/appLinks.web'

/*
 * In the browser every screen has an address under "/-", so that back and forward work. A reload is a start of the
 * app like any other; any other address is an app link, which the link router follows. Addresses with "#"
 * would not work: React Navigation takes them all for the same, and back would lead to screens that were closed at
 * sign-out.
 */
export const linking: LinkingOptions<Record<string, object | undefined>> = {
  prefixes: [],
  getStateFromPath: () => ({routes: [{name: '/'}]}),
  getPathFromState: state => screenAddresses + (state.routes.findLast(({name}) => name.startsWith('/'))?.name ?? '/'),
}
