import {showMessage} from '../../design/dialogs'
import {openRoute} from '../../design/navigation'
import {showWaiting} from '../../design/waiting'
import {log} from '../../platform/log'
import {
  fetchHelpCenterSectionArticles,
  fetchHelpCenterSections,
  type HelpCenterArticle,
  type HelpCenterSection,
} from './helpCenterApi'

/** One page of the help centre, as it was when it was opened: pages further down change nothing in it. */
export type HelpCenterLevel = {
  /** The names on the way here. */
  trail: string[]
  sections: HelpCenterSection[]
  articles: HelpCenterArticle[]
  /** Of the whole help centre. */
  allSections: HelpCenterSection[]
}

const topSection = 360007025134

/** Where the help centre begins: inside one section that holds all the others. */
export async function fetchHelpCenter(): Promise<HelpCenterLevel> {
  const allSections = await fetchHelpCenterSections()
  const top = allSections.find(({id}) => id === topSection)
  if (top) return fetchLevel(top, {trail: [], allSections})
  const sections = allSections.filter(({parent_section_id}) => parent_section_id === null)
  return {trail: [], sections, articles: [], allSections}
}

type Above = Pick<HelpCenterLevel, 'trail' | 'allSections'>

async function fetchLevel({id, name}: HelpCenterSection, {trail, allSections}: Above): Promise<HelpCenterLevel> {
  const sections = allSections.filter(({parent_section_id}) => parent_section_id === id)
  const articles = sections.length ? [] : await fetchHelpCenterSectionArticles(id)
  return {trail: [...trail, name], sections, articles, allSections}
}

/** What a section holds: further sections, or its articles. */
export async function openHelpCenterSection(section: HelpCenterSection, above: Above): Promise<void> {
  const stopWaiting = showWaiting()
  const level = await fetchLevel(section, above).catch(logFailure)
  stopWaiting()
  if (level) openRoute('/ayuda/seccion', level)
  else await tellFailure('😕 Lo sentimos ha ocurrido un error obteniendo la sección de ayuda')
}

export function openHelpCenterArticle(article: HelpCenterArticle, {trail}: Above): void {
  openRoute('/ayuda/articulo', {article, trail: [...trail, article.name]})
}

export function logFailure(error: unknown) {
  log.error('Error obteniendo las secciones. Error=> ', error)
}

export const tellFailure = (message: string) => showMessage({message, primaryLabel: 'Entendido'})
