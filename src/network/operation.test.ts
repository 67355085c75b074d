import {afterEach, expect, test, vi} from 'vitest'
import {askOperation, askPath, askStep, done, refuse, type Answer} from './operation'

const answerWith = (status: number, body: object | string) =>
  vi.stubGlobal('fetch', async () => {
    const text = typeof body === 'string' ? body : JSON.stringify(body)
    return new Response(text || null, {status})
  })
afterEach(() => void vi.unstubAllGlobals())

const made = {kind: 'answer', data: true}
const lost = {kind: 'lost'}
const words = 'Tuvimos un problema, intenta nuevamente'
const busy = {kind: 'refused', code: '', message: 'Ups! Tuvimos un problema, por favor vuelve a intentarlo'}
const inner = (status_code: string, user_message?: string) => ({statusCode: '200', data: {status_code, user_message}})

type Case = [what: string, status: number, body: object | string, answer: object]

const everywhere: Case[] = [
  ['a server that failed', 500, {statusCode: '500', userMessage: words}, {...lost, message: words}],
  ['a failing proxy', 502, '<html>', lost],
  ['a failing channel', 200, {statusCode: '504', userMessage: words}, {...lost, message: words}],
  [
    'a channel that refuses',
    200,
    {statusCode: '400', userMessage: words},
    {kind: 'refused', code: '400', message: words},
  ],
  ['a refusal by HTTP status', 404, {userMessage: words}, {kind: 'refused', code: '404', message: words}],
  ['a refusal by both', 404, {statusCode: '409', userMessage: words}, {kind: 'refused', code: '409', message: words}],
  ['a gateway that repeats its status', 429, {statusCode: 429, message: 'Too many requests'}, busy],
  ['a busy gateway', 429, '<html>', busy],
  ['a gateway that can’t read the call', 400, {}, busy],
  ['somebody else’s answer', 200, {}, lost],
]

async function expectAnswer(
  ask: () => Promise<Answer<unknown>>,
  status: number,
  body: object | string,
  answer: object,
) {
  answerWith(status, body)
  expect(await ask()).toMatchObject(answer)
}

test.each<Case>([
  ...everywhere,
  ['done', 200, inner('200'), made],
  ['done, with a number for its code', 200, {statusCode: 200, data: {status_code: 200}}, made],
  ['done, by HTTP status', 201, inner('200'), made],
  ['done, whatever a gateway makes of it', 404, inner('200'), made],
  ['done, without a word', 204, '', made],
  ['an operation that refuses', 200, inner('404', words), {kind: 'refused', code: '404', message: words}],
  ['one that refuses without a word', 200, inner('404'), {kind: 'refused', code: '404', message: ''}],
  ['one that refuses with "500", and says why', 200, inner('500', words), {kind: 'refused', message: words}],
  ['one that failed', 200, inner('500'), lost],
  ['one whose own back end failed', 200, inner('504', words), {...lost, message: words}],
  ['one that says nothing of itself', 200, {statusCode: '200', data: {}}, lost],
])('an operation: %s', (_, ...answer) => expectAnswer(() => askOperation('channel', 'x', {}, done), ...answer))

test('an empty response is no result', async () => {
  const read = () => 'paid'
  await expectAnswer(() => askOperation('channel', 'x', {}, read), 204, '', lost)
  await expectAnswer(() => askPath('path', {}, read), 204, '', lost)
})

test('an operation may give codes another meaning', async () => {
  const codes = {accepts: (code: string) => code === '206', refuses: (code: string) => code === '500'}
  const ask = () => askOperation('channel', 'x', {}, done, codes)
  await expectAnswer(ask, 200, inner('206'), made)
  await expectAnswer(ask, 200, inner('500'), {kind: 'refused', code: '500'})
  await expectAnswer(ask, 200, inner('503'), lost)
})

test.each<Case>([...everywhere, ['done', 200, {statusCode: '200'}, made], ['done, without a word', 204, '', made]])(
  'an address: %s',
  (_, ...answer) => expectAnswer(() => askPath('path', {}, done), ...answer),
)

test.each<Case>([
  ...everywhere,
  ['taken', 200, {statusCode: '200', data: {codigoRespuesta: 1}}, made],
  ['refused', 200, {statusCode: '200', data: {codigoRespuesta: 2}}, {kind: 'refused', code: '2'}],
  ['without its code', 200, {statusCode: '200', data: {}}, lost],
  ['with a reason in its place', 200, {statusCode: '200', userMessage: words}, {kind: 'refused', isOfStep: true}],
])('a step: %s', (_, ...answer) =>
  expectAnswer(() => askStep('path', {}, step => (step.code === 1 ? true : refuse(step))), ...answer),
)
