import {AppConfig} from '@/network/endpoints'
import {exchange, parseObject} from '@/network/http'
import {list, or, record, text, textOrEmpty, textOrNone, whole, type Read, type Reader} from '@/values/records'

/* Client for the public API of the help desk, which returns its lists page by page. */

/** Sections without a name are not listed, but the top section needs none to lead to the others. */
const section = record({id: whole, name: textOrNone, parent_section_id: or(whole, null)})

const article = record({
  id: whole,
  name: text,
  /** HTML. */
  body: textOrEmpty,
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
    if (json.next_page == null || !items.length) return all
  }
}
