import {screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {vi} from 'vitest'
import {showPage} from '../../../test/showPage'

/* For tests: the app's stack with one page on it, and a back end of a few answers. */

export {showPage}

const user = userEvent.setup()

export const press = async (name: string) => user.click(await screen.findByRole('button', {name}))
export const star = async (grade: number) => user.click(await screen.findByRole('radio', {name: String(grade)}))
export const tick = async (name: string) => user.click(await screen.findByRole('checkbox', {name}))
export const write = async (comment: string) => user.type(await screen.findByRole('textbox'), comment)

type Asked = {path: string; query: Record<string, string>; body: Record<string, unknown> | undefined}
type Answer = object | undefined

/** Answers by the end of the path; without an answer the connection fails. Gives what was asked. */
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
    return new Response(JSON.stringify({statusCode: '200', data}))
  })
  return {
    to: (path: string) => asked.filter(question => question.path === path),
  }
}
