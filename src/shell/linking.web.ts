import type {LinkingOptions} from '@react-navigation/native'
import {keepFirstAddress} from '../platform/appLinks'

/*
 * In the browser every screen has an address behind "#", so that back and forward work. A reload is a start of the
 * app like any other; what stands before the "#" is an app link, which the link router follows.
 */
export const linking: LinkingOptions<Record<string, object | undefined>> = {
  prefixes: [],
  getStateFromPath: path => {
    keepFirstAddress(path)
    return {routes: [{name: '/'}]}
  },
  getPathFromState: state => {
    const screens = state.routes.filter(({name}) => name.startsWith('/'))
    return `/#${screens.at(-1)?.name ?? '/'}`
  },
}
