/*
 * Serves the sections and articles of the help desk as JSON, and the style sheet with their font.
 * Both list handlers first shape the complete list, then leave it to `pageOf` to cut out the
 * requested page and link to its neighbours. Nothing is stored between requests.
 */
import {readFile} from 'node:fs/promises'
import {createRequire} from 'node:module'
import {HttpError, Reply} from '../server/answers'
import type {Call, Feature} from '../server/feature'
import {link} from '../server/links'
import {articles, sections} from './articles'

const api = 'api/v2/help_center/es'
const category = 360001911913

/** The public API of the help desk, which returns its lists page by page. */
export default {
  open: {
    [`GET help ${api}/categories/${category}/sections.json`]: listSections,
    [`GET help ${api}/sections/:id/articles.json`]: listArticles,
    'GET platform fonts/quicksand.css': sendFont,
  },
} satisfies Feature

const perPage = 5

function listSections(call: Call) {
  // Positions are given before the list is cut, so they go on across pages: the second page starts
  // with 5.
  const told = sections.map(({id, parent, name, description}, position) => ({
    id,
    url: link(`/help/${api}/sections/${id}.json`),
    html_url: link(`/help/hc/es/sections/${id}`),
    category_id: category,
    position,
    sorting: 'manual',
    created_at: '2024-03-01T12:00:00Z',
    updated_at: '2025-06-01T12:00:00Z',
    name,
    description,
    parent_section_id: parent ?? null,
  }))
  return pageOf('sections', told, call, `categories/${category}/sections.json`)
}

function listArticles(call: Call) {
  const id = Number(call.params.id)
  // An unknown section is an error, while a known one without articles returns an empty list.
  if (!sections.some(section => section.id === id)) throw new HttpError(404)
  const told = articles
    .filter(article => article.section === id)
    .map(({title, body}, index) => ({id: id * 10 + index, section_id: id, name: title, title, body}))
  return pageOf('articles', told, call, `sections/${id}/articles.json`)
}

function pageOf(key: string, all: object[], {query}: Call, path: string) {
  // A missing, non-numeric, zero or negative page counts as the first. One beyond the end gives an
  // empty list without a next page.
  const page = Math.max(1, Number(query.page) || 1)
  // With 8 entries there are 2 pages, of 5 and 3. An empty list still counts as one page.
  const last = Math.max(1, Math.ceil(all.length / perPage))
  const linkTo = (other: number) =>
    other >= 1 && other <= last ? link(`/help/${api}/${path}?page=${other}&per_page=${perPage}`) : null
  return {
    [key]: all.slice((page - 1) * perPage, page * perPage),
    page,
    previous_page: linkTo(page - 1),
    next_page: linkTo(page + 1),
    per_page: perPage,
    page_count: last,
    count: all.length,
    sort_by: 'position',
    sort_order: 'asc',
  }
}

/** Replaces the public service that provides the font of the articles. */
async function sendFont() {
  // ES modules have no `require`, so one is created to find the font in the installed package. The
  // font is embedded in the style sheet, which saves a second request.
  const file = createRequire(import.meta.url).resolve('@fontsource/quicksand/files/quicksand-latin-500-normal.woff2')
  const font = (await readFile(file)).toString('base64')
  return new Reply(
    'text/css; charset=utf-8',
    `@font-face{font-family:Quicksand;font-weight:500;font-display:swap;src:url(data:font/woff2;base64,${font})}`,
  )
}
