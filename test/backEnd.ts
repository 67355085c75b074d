import {vi} from 'vitest'

type Asked = {path: string; query: Record<string, string>; body: Record<string, unknown> | undefined}
type Answer = object | undefined

/**
 * Answers by the end of the path, with the data or, where it has a "statusCode", the whole body; without an answer the
 * connection fails. Gives what was asked.
 */
export function backEnd(answers: Record<string, (asked: Asked) => Answer>) {
  const asked: Asked[] = []
  vi.stubGlobal('fetch', async (address: string, {body}: {body?: string}) => {
    const url = new URL(address)
    const question = {
      path: url.pathname.slice(url.pathname.lastIndexOf('/') + 1),
      query: Object.fromEntries(url.searchParams),
      body: body ? (JSON.parse(body) as Record<string, unknown>) : undefined,
    }
    asked.push(question)
    const data = answers[question.path]?.(question)
    if (!data) throw new TypeError('Failed to fetch')
    return new Response(JSON.stringify('statusCode' in data ? data : {statusCode: '200', data}))
  })
  return {to: (path: string) => asked.filter(question => question.path === path)}
}
