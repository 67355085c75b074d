/*
 * Tests the levels of the help centre together with its API client. Only `fetch` is replaced, so
 * addresses, paging and parsing run as in the app, and `answers` picks a response by path and page
 * number. The level that a new page would receive is read from the recorded calls of `openRoute`,
 * which therefore has to be a mock.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {openRoute} from '@/design/navigation'
import {fetchHelpCenterSectionArticles} from './helpCenterApi'
import {fetchHelpCenter, openHelpCenterSection} from './HelpCenterLevel'

/**
 * Must equal the id that `fetchHelpCenter` looks for, or the start falls back to the sections
 * without a parent.
 */
const top = 360007025134
const section = (id: number, parent: number | null) => ({
  id,
  url: '',
  html_url: '',
  category_id: 1,
  position: 0,
  sorting: 'manual',
  created_at: '2024-03-01T12:00:00Z',
  updated_at: '2024-03-01T12:00:00Z',
  name: `Sección ${id}`,
  description: '',
  parent_section_id: parent,
})
/**
 * Without an argument the name is undefined, which JSON leaves out, so the reader meets an article
 * that lacks the field.
 */
const article = (name?: string) => ({id: 1, section_id: 1, name, title: '', body: ''})
/**
 * The client only checks whether `next_page` is null and counts the pages itself, so any address
 * will do.
 */
const page = (content: object, number: string, last: number) => ({
  ...content,
  page: Number(number),
  previous_page: null,
  next_page: Number(number) < last ? 'https://help.example/next' : null,
  per_page: 1,
  page_count: last,
  count: last,
  sort_by: 'position',
  sort_order: 'asc',
})

/**
 * The top section contains 1 and 3, and section 1 contains 2. Each page of the answer holds one
 * section, so loading them takes four requests.
 */
const sections = [section(top, null), section(1, top), section(2, 1), section(3, top)]
const answers = vi.fn<(path: string, page: string) => Response>()

beforeEach(() => {
  // Paths with `categories` list sections, and others list articles, one on each of two pages. A
  // new `Response` is made per call, because a body can be read only once.
  answers.mockImplementation((path, number) =>
    path.includes('categories')
      ? Response.json(page({sections: [sections[Number(number) - 1]]}, number, sections.length))
      : Response.json(page({articles: [article(`Artículo ${number}`)]}, number, 2)),
  )
  vi.stubGlobal('fetch', async (url: string) => {
    const {pathname, searchParams} = new URL(url)
    return answers(pathname, searchParams.get('page') ?? '')
  })
})
afterEach(() => {
  vi.unstubAllGlobals()
  // Also forgets the recorded calls, so that `lastCall` can't come from an earlier test.
  vi.clearAllMocks()
})

const names = (items: {name: string}[]) => items.map(({name}) => name)

test('the help centre starts inside the top section, and each page keeps its own list and breadcrumb', async () => {
  const start = await fetchHelpCenter()
  expect(start.trail).toEqual([`Sección ${top}`])
  expect(names(start.sections)).toEqual(['Sección 1', 'Sección 3'])

  openHelpCenterSection(start.sections[0]!, start)
  const [, below] = vi.mocked(openRoute).mock.lastCall as unknown as ['/ayuda/seccion', typeof start]
  expect(names(below.sections)).toEqual(['Sección 2'])
  openHelpCenterSection(below.sections[0]!, below)
  const [, lowest] = vi.mocked(openRoute).mock.lastCall as unknown as ['/ayuda/seccion', typeof start]
  // Section 2 has no subsections, so its own id becomes `lowest`.
  expect(lowest).toMatchObject({trail: [`Sección ${top}`, 'Sección 1', 'Sección 2'], lowest: 2})
  expect(names(await fetchHelpCenterSectionArticles(lowest.lowest!))).toEqual(['Artículo 1', 'Artículo 2'])
  // Opening deeper levels must leave the first one as it was, since going back shows it again.
  expect(names(start.sections)).toEqual(['Sección 1', 'Sección 3'])
})

test('HTTP 404 is an error and not an empty list of articles', async () => {
  answers.mockReturnValue(new Response('{}', {status: 404}))
  await expect(fetchHelpCenterSectionArticles(1)).rejects.toThrow()
})

test('an article without a name is left out, and the others need only the fields that are shown', async () => {
  // The second article has neither body nor section, and an answer without `next_page` ends the
  // paging.
  answers.mockImplementation(() => Response.json({articles: [article(), {id: 2, name: 'Pagos'}]}))
  expect(names(await fetchHelpCenterSectionArticles(1))).toEqual(['Pagos'])
})

test('the top section needs no name', async () => {
  const unnamed = {...section(top, null), name: undefined}
  answers.mockImplementation(() => Response.json(page({sections: [unnamed, section(1, top)]}, '1', 1)))
  const {trail, sections} = await fetchHelpCenter()
  expect([trail, names(sections)]).toEqual([[], ['Sección 1']])
})

test('without the top section the list contains the sections without a parent', async () => {
  // Section 8 has a parent, so it stays out of the first list.
  answers.mockImplementation(() => Response.json(page({sections: [section(7, null), section(8, 7)]}, '1', 1)))
  expect(names((await fetchHelpCenter()).sections)).toEqual(['Sección 7'])
})
