import {vi} from 'vitest'

type Asked = {path: string; query: Record<string, string>; body: Record<string, unknown> | undefined}
type Answer = object | undefined

/**
 * Replaces `fetch`. `answers` contains a response for each last part of a path: its data, or the whole body if it has a
 * "statusCode". Without one the connection fails. Returns the requests.
 */
export function backEnd(answers: Record<string, (asked: Asked) => Answer>) {
  const asked: Asked[] = []
  vi.stubGlobal('fetch', async (address: string, {body}: {body?: string}) => {
    const url = new URL(address)
    const request = {
      path: url.pathname.slice(url.pathname.lastIndexOf('/') + 1),
      query: Object.fromEntries(url.searchParams),
      body: body ? (JSON.parse(body) as Record<string, unknown>) : undefined,
    }
    asked.push(request)
    const data = answers[request.path]?.(request)
    if (!data) throw new TypeError('Failed to fetch')
    return new Response(JSON.stringify('statusCode' in data ? data : {statusCode: '200', data}))
  })
  return {to: (path: string) => asked.filter(request => request.path === path)}
}
