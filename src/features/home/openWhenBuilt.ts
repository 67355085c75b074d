import {hasRoute, openRoute, replaceRoute, type RouteName} from '../../design/navigation'

type Options = {params?: object; /** In the place of the current screen. */ replaces?: boolean}

/** Opens a feature by its first screen; while that is still being built, a page that says so. */
export function openWhenBuilt(route: `/${string}`, service: string, {params, replaces = false}: Options = {}): void {
  const open = replaces ? replaceRoute : openRoute
  if (hasRoute(route)) open(route as RouteName, params as undefined)
  else open('/pronto', {service})
}
