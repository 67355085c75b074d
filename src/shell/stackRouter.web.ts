import {StackRouter, type StackRouterOptions} from '@react-navigation/native'
import {isBrowserStep, openRoutes, successorOf} from '@/design/navigation'

type Reset = {payload?: {routes: {key?: string}[]}}

/**
 * The browser's back restores the stack as it was. If a screen was replaced since, for example the waiting page of a
 * payment by its result, the user finds the new screen.
 */
export function stackRouter(options: StackRouterOptions) {
  const router = StackRouter(options)
  return {
    ...router,
    getStateForAction: (...[state, action, rest]: Parameters<typeof router.getStateForAction>) =>
      router.getStateForAction(state, isBrowserStep(action) ? renewed(action) : action, rest),
  }
}

function renewed<Action extends object>(action: Action): Action {
  const {payload} = action as Reset
  if (!payload) return action
  const routes = payload.routes.map(route => {
    const key = successorOf(route.key ?? '')
    return key === route.key ? route : (openRoutes().find(one => one.key === key) ?? route)
  })
  return {...action, payload: {...payload, routes}}
}
