/*
 * Checks how the response to an order is sorted into taken, refused or nothing. Each row passes
 * either an `Answer`, which is read as it is, or an `ApiResponse`, which is first turned into one.
 * A 409 must refuse, while a 500 must prove nothing.
 */
import {expect, test} from 'vitest'
import type {ApiResponse} from '@/network/apiClient'
import type {Answer} from '@/network/operation'
import {readOrderResponse} from './paymentAdapter'

const words = 'Sin cupo'
/**
 * Without `isOfGateway`: `toEqual` fails on an extra defined property, so a refusal put down to a
 * gateway would not match.
 */
const no = {kind: 'refused', refusal: words, message: words}
/**
 * No `status` is set, so with an empty code a message proves nothing, yet an empty message still
 * refuses.
 */
const refused = (code: string, message = words): Answer<never> => ({kind: 'refused', code, message, details: {}})
/**
 * A 200 with '409' in the body has no `hasError`, so only the body code can refuse it.
 */
const posted = (statusCode: number, code?: string, userMessage?: string): ApiResponse => ({
  hasError: statusCode !== 200 || !code,
  statusCode,
  jsonResponse: {statusCode: code, userMessage},
})

test.each<[string, Answer<unknown> | ApiResponse, object]>([
  ['a good answer', {kind: 'answer', data: 1}, {kind: 'taken'}],
  ['a good response', posted(200, '200'), {kind: 'taken'}],
  ['a code for no', refused('409'), no],
  ['a code for no in a response', posted(200, '409', words), no],
  ['an HTTP status for no', posted(422, undefined, words), no],
  [
    'a gateway that turns it away',
    {kind: 'refused', code: '', status: 429, message: 'Ups', details: {}},
    {kind: 'refused', refusal: 'Ups', isOfGateway: true},
  ],
  ['a PIN that was not given', refused('', ''), {kind: 'refused', refusal: '', isOfGateway: true}],
  ['words without a code', refused(''), {kind: 'nothing', message: words, failure: words}],
  ['a busy gateway', posted(429), {kind: 'refused', refusal: expect.stringContaining('Ups'), isOfGateway: true}],
  ["the operation's own code for no", refused('510'), no],
  ["the operation's own code in a response", posted(200, '510', words), no],
  ['a server that failed', refused('500'), {kind: 'nothing', message: words, failure: words}],
  ['a failure in a response', posted(200, '500', words), {kind: 'nothing', message: words, failure: words}],
  ['an HTTP failure', posted(503, undefined, words), {kind: 'nothing', message: words, failure: words}],
  ['a good code that nobody knows', refused('206', ''), {kind: 'nothing'}],
  ['no response', {kind: 'lost', status: -1}, {kind: 'nothing', noResponse: true}],
  ['no code', posted(200), {kind: 'nothing', noResponse: true}],
  ['the end of the session', posted(401, '401', words), {kind: 'nothing', noResponse: true}],
])('an order whose response is %s', (_, response, evidence) => {
  // Without '510' in `refuses`, that code would count as a server failure, like '500'.
  expect(readOrderResponse(response, ({message}) => message, {refuses: ['510']})).toEqual(evidence)
})
