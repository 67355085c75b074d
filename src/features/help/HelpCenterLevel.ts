import {openRoute} from '@/design/navigation'
import {fetchHelpCenterSections, type HelpCenterArticle, type HelpCenterSection} from './helpCenterApi'

/** One page of the help centre, as it was when it was opened: pages further down change nothing in it. */
export type HelpCenterLevel = {
  /** The names on the way here. */
  trail: string[]
  sections: HelpCenterSection[]
  /** Of the section that holds no others: its articles are fetched where they are shown. */
  lowest?: number
  /** Of the whole help centre. */
  allSections: HelpCenterSection[]
}

const topSection = 360007025134

/** Where the help centre begins: inside one section that holds all the others. */
export async function fetchHelpCenter(): Promise<HelpCenterLevel> {
  const allSections = await fetchHelpCenterSections()
  const top = allSections.find(({id}) => id === topSection)
  if (top) return levelOf(top, {trail: [], allSections})
  return {trail: [], sections: allSections.filter(({parent_section_id}) => parent_section_id === null), allSections}
}

type Above = Pick<HelpCenterLevel, 'trail' | 'allSections'>

function levelOf({id, name}: HelpCenterSection, {trail, allSections}: Above): HelpCenterLevel {
  const sections = allSections.filter(({parent_section_id}) => parent_section_id === id)
  return {trail: [...trail, name], sections, lowest: sections.length ? undefined : id, allSections}
}

/** What a section holds: further sections, or its articles. */
export const openHelpCenterSection = (section: HelpCenterSection, above: Above) =>
  openRoute('/ayuda/seccion', levelOf(section, above))

export const openHelpCenterArticle = (article: HelpCenterArticle, {trail}: Above) =>
  openRoute('/ayuda/articulo', {article, trail: [...trail, article.name]})
