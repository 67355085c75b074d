/*
 * Reads the help desk over its API, following the links between pages as a client would.
 */
import {expect, test} from 'vitest'
import {runBackend} from '../test/backend'

const backend = runBackend()

test('the help desk returns all sections page by page, and the articles of one', async () => {
  const phone = backend.phone()
  const read = async (path: string) => (await phone.fetch('GET', path)).body as Record<string, unknown>
  const names: string[] = []
  let next: string | null = '/help/api/v2/help_center/es/categories/360001911913/sections.json?page=1'
  while (next) {
    const page = await read(next)
    names.push(...(page.sections as {name: string}[]).map(section => section.name))
    // Links in the answers are absolute, but `fetch` is given a path here, so the backend's own
    // address is removed. Null on the last page ends the loop.
    next = (page.next_page as string | null)?.replace(backend.url, '') ?? null
  }
  expect(new Set(names).size).toBe(8)
  const {articles} = await read('/help/api/v2/help_center/es/sections/360007025135/articles.json?page=1')
  expect(articles).toHaveLength(3)
})
