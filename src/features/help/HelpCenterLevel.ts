import {openRoute} from '@/design/navigation'
import {fetchHelpCenterSections, type HelpCenterArticle, type HelpCenterSection} from './helpCenterApi'

/**
 * The content of one page of the help centre. Each open page has its own, so that going back shows the earlier one
 * unchanged.
 */
export type HelpCenterLevel = {
  /** Names of the levels above, and of this one. */
  trail: string[]
  sections: HelpCenterSection[]
  /** Id of a section without subsections, whose articles the page loads. */
  lowest?: number
  /** All sections of the help centre. */
  allSections: HelpCenterSection[]
}

const topSection = 360007025134

/**
 * Loads the sections, and returns the content of the first page: the subsections of the section that contains all
 * others.
 */
export async function fetchHelpCenter(): Promise<HelpCenterLevel> {
  const allSections = await fetchHelpCenterSections()
  const top = allSections.find(({id}) => id === topSection)
  if (top) return levelOf(top, {trail: [], allSections})
  return {trail: [], sections: sectionsIn(null, allSections), allSections}
}

const sectionsIn = (parent: number | null, all: HelpCenterSection[]) =>
  all.filter(({name, parent_section_id}) => name && parent_section_id === parent)

type Above = Pick<HelpCenterLevel, 'trail' | 'allSections'>

function levelOf({id, name}: HelpCenterSection, {trail, allSections}: Above): HelpCenterLevel {
  const sections = sectionsIn(id, allSections)
  return {trail: name ? [...trail, name] : trail, sections, lowest: sections.length ? undefined : id, allSections}
}

/** Opens a section with its subsections or articles. */
export const openHelpCenterSection = (section: HelpCenterSection, above: Above) =>
  openRoute('/ayuda/seccion', levelOf(section, above))

export const openHelpCenterArticle = (article: HelpCenterArticle, {trail}: Above) =>
  openRoute('/ayuda/articulo', {article, trail: [...trail, article.name]})
