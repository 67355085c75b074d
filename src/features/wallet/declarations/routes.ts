import {screensOf, type RouteTable} from '@/design/routes'
import type {FundsDeclaration} from './declarationsApi'

declare module '@/design/navigation' {
  interface Routes {
    /** Opened by `openDeclarations`. */
    '/orvelpay/declaraciones': undefined
    '/orvelpay/declaraciones/aviso': {declaration: FundsDeclaration}
    '/orvelpay/declaraciones/origen': undefined
    '/orvelpay/declaraciones/documentos': undefined
    '/orvelpay/declaraciones/jurada': undefined
  }
}

export const declarations = screensOf(() => import('./screens'))

export const declarationRoutes = {
  '/orvelpay/declaraciones': declarations('DeclarationsScreen'),
  '/orvelpay/declaraciones/aviso': declarations('DeclarationNoticeScreen'),
  '/orvelpay/declaraciones/origen': declarations('FundsOriginScreen'),
  '/orvelpay/declaraciones/documentos': declarations('SupportingDocumentsScreen'),
  '/orvelpay/declaraciones/jurada': declarations('SwornDeclarationScreen'),
} satisfies RouteTable
