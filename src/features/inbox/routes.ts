/*
 * Registers the notification centre's route and loads the screen's code through a dynamic import.
 */
import {screensOf, type RouteTable} from '@/design/routes'

declare module '@/design/navigation' {
  interface Routes {
    '/notificaciones': undefined
  }
}

const inbox = screensOf(() => import('./NotificationCentreScreen'))

export const inboxRoutes = {'/notificaciones': inbox('NotificationCentreScreen', {hasBar: true})} satisfies RouteTable
