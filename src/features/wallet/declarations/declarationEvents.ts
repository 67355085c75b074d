/*
 * Builds the analytics events of the declaration form, so that views and clicks carry the same
 * funnel name.
 */
import {firebaseGenericTag, walletLogFunnelScreenView, type TagParameters} from '@/platform/analytics'

const funnel = 'oPayFormDof'

const views = {
  list: [306, 'subhome', 'Subhome Declaraciones'],
  origin: [308, 'origenFondos', 'Origen de Fondos'],
  documents: [309, 'adjuntarDocumentos', 'Adjuntar Documentos'],
  sworn: [310, 'declaracionJurada', 'Declaracion Jurada'],
} as const

/**
 * 'sworn' is logged with id 310 and the path '/oPayFormDof_declaracionJurada'.
 */
export function logDeclarationView(view: keyof typeof views): void {
  const [id, screen, name] = views[view]
  walletLogFunnelScreenView(id, `/oPayFormDof_${screen}`, `Orvel Pay Form DOF - ${name}`, funnel)
}

/**
 * `more` is spread last, so its keys replace the common ones.
 */
export const logDeclarationClick = (event: string, id: number, control: string, more: TagParameters = {}) =>
  firebaseGenericTag(event, {id, funnel_nombre: funnel, componenteUi_nombre: `oPayFormDof_${control}`, ...more})
