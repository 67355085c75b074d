import {AppConfig} from '@/network/endpoints'
import {exchange, parseObject} from '@/network/http'
import {anything, date, list, or, record, text, whole, type Read, type Reader} from '@/values/records'

/* The public pages of the help desk: it answers a page at a time. */

const section = record({
  id: whole,
  url: text,
  html_url: text,
  category_id: whole,
  position: whole,
  sorting: text,
  created_at: date,
  updated_at: date,
  name: text,
  description: text,
  parent_section_id: or(whole, null),
})

const article = record({
  id: whole,
  section_id: whole,
  name: text,
  title: text,
  /** HTML. */
  body: text,
})

const pageFrame = record({
  page: whole,
  previous_page: anything,
  next_page: anything,
  per_page: whole,
  page_count: whole,
  count: whole,
  sort_by: text,
  sort_order: text,
})

export type HelpCenterSection = Read<typeof section>
export type HelpCenterArticle = Read<typeof article>

const category = 360001911913

export const fetchHelpCenterSections = () => fetchAll(`categories/${category}/sections.json`, 'sections', section)

export const fetchHelpCenterSectionArticles = (sectionId: number) =>
  fetchAll(`sections/${sectionId}/articles.json`, 'articles', article)

async function fetchAll<Item>(listing: string, key: string, item: Reader<Item>): Promise<Item[]> {
  const all: Item[] = []
  for (let page = 1; ; page++) {
    const url = `${AppConfig.endpoints.helpBase}${listing}?page=${page}`
    const {status, text: answer} = await exchange({url, method: 'GET', headers: {}, body: '', timeout: 30})
    if (status !== 200) throw new Error(`Not OK: HTTP ${status}`)
    const json = parseObject(answer)
    const items = list(item)(json[key], key)
    all.push(...items)
    if (pageFrame(json).next_page == null || !items.length) return all
  }
}
