import {StackRouter, type StackRouterOptions} from '@react-navigation/native'
import {isBrowserStep, openRoutes, successorOf} from '@/design/navigation'

type Reset = {payload?: {routes: {key?: string}[]}}

/**
 * A browser's step back leads to the stack as it was then. Where another screen has taken the place of one meanwhile, the
 * end of a payment that of its waiting page, the person finds that one.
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
