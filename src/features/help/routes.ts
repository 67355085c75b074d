/*
 * Ties the routes of the help centre to their pages and declares the params they take.
 */
import {screensOf, type RouteTable} from '@/design/routes'
import type {HelpCenterArticle} from './helpCenterApi'
import type {HelpCenterLevel} from './HelpCenterLevel'

declare module '@/design/navigation' {
  interface Routes {
    '/ayuda': undefined
    '/ayuda/seccion': HelpCenterLevel
    '/ayuda/articulo': {article: HelpCenterArticle; trail: string[]}
  }
}

/**
 * The import is wrapped in a function, so this table doesn't load the pages itself.
 */
const help = screensOf(() => import('./screens'))

export const helpRoutes = {
  '/ayuda': help('HelpCenterHomePage'),
  '/ayuda/seccion': help('HelpCenterSectionPage'),
  '/ayuda/articulo': help('ArticleDetailsPage'),
} satisfies RouteTable
