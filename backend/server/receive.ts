/*
 * Turns a Fastify request into the call that a handler gets, in three stages that build on each
 * other: anyone, a registered phone, a signed-in user. The signature is checked against the raw
 * bytes, so the body has to arrive here as an unparsed Buffer. Whatever doesn't fit is refused by
 * throwing an `HttpError`.
 */
import {createHmac, timingSafeEqual} from 'node:crypto'
import type {FastifyRequest} from 'fastify'
import {exactly, record} from '@/values/records'
import {HttpError} from './answers'
import type {Call, Handler, Method, PhoneCall, UserCall} from './feature'
import {maxTextLength} from './limits'
import type {World} from './world'

/** Returns the origin for the links of the response. */
export function originOf({protocol, host}: FastifyRequest) {
  // The client chooses the host, and it goes into links. "localhost:3000" and "[::1]:3000" pass,
  // "a/b" gives 400.
  if (!/^[\w.:[\]-]+$/.test(host)) throw new HttpError(400)
  return `${protocol}://${host}`
}

/**
 * A JSON body is parsed at once, so a malformed one is refused before the handler runs. For a form
 * `body` stays empty, and the handler has to call `form()`.
 */
export function receive(request: FastifyRequest, world: World): Call {
  return {
    world,
    method: request.method as Method,
    origin: originOf(request),
    params: request.params as Record<string, string>,
    query: queryOf(request),
    headers: request.headers as Record<string, string>,
    ...withBody(isForm(request) ? {} : parse(rawBody(request))),
    async form() {
      const headers = {'Content-Type': typeOf(request)}
      try {
        // The content type is passed on because it holds the boundary between the parts. If a name
        // is repeated, the Map keeps its last value, unlike `queryOf`.
        const form: object = await new Response(new Uint8Array(rawBody(request)), {headers}).formData()
        return new Map(form as Iterable<[string, unknown]>)
      } catch {
        throw new HttpError(400)
      }
    },
    now: world.clock.now,
  }
}

/** Returns the query's values. If a key is repeated, its first value counts. */
export const queryOf = ({query}: FastifyRequest) =>
  Object.fromEntries(
    Object.entries(query as Record<string, string | string[]>).map(([key, value]) => [
      key,
      Array.isArray(value) ? (value[0] ?? '') : value,
    ]),
  )

export const withBody = (body: Record<string, unknown>): Pick<Call, 'body' | 'read'> => ({
  body,
  // Text that is too long gives 413 at any depth of the fields read.
  read: fields => {
    const found = exactly(record(fields))(body)
    if (hasLongText(found)) throw new HttpError(413)
    return found
  },
})

const hasLongText = (value: unknown): boolean =>
  typeof value === 'string'
    ? value.length > maxTextLength
    : typeof value === 'object' && value !== null && Object.values(value).some(hasLongText)

/** Reads the request of a registered phone: its token has to be known, and its signature has to match the body. */
export function receiveFromPhone(request: FastifyRequest, world: World, handler?: Handler<never>): PhoneCall {
  const {access_token: token, firma: signature} = request.headers
  const session = world.sessions.find(String(token))
  const device = session && world.devices.find(session.deviceId)
  // An unknown token, a missing device and a wrong signature all give the same 401.
  if (!device || !isSigned(session.secret, signedTexts(request, handler), String(signature))) throw new HttpError(401)
  // Comes after the signature check, so that a request with a wrong signature doesn't affect the
  // session's tokens.
  world.sessions.retireBefore(String(token), session)
  return {...receive(request, world), session, device, newToken: () => world.sessions.newToken(session)}
}

export function receiveFromUser(request: FastifyRequest, world: World, handler?: Handler<never>): UserCall {
  const call = receiveFromPhone(request, world, handler)
  const user = world.users.find(call.session.userId)
  if (!user) throw new HttpError(401)
  return {...call, user}
}

const typeOf = ({headers}: FastifyRequest) => headers['content-type'] ?? ''
/** Returns whether the request may contain a file. */
export const isMultipart = (request: FastifyRequest) => typeOf(request).startsWith('multipart/')
const isForm = (request: FastifyRequest) =>
  isMultipart(request) || typeOf(request).startsWith('application/x-www-form-urlencoded')

const rawBody = (request: FastifyRequest) => (request.body as Buffer | undefined) ?? Buffer.alloc(0)

/**
 * No body counts as an empty object. "[1]" and "null" are valid JSON but still reach the 400 at
 * the end.
 */
function parse(body: Buffer): Record<string, unknown> {
  if (body.length === 0) return {}
  try {
    const value: unknown = JSON.parse(body.toString())
    if (typeof value === 'object' && value !== null && !Array.isArray(value)) return value as Record<string, unknown>
  } catch {
    // Invalid JSON is refused below, like any body that is not an object.
  }
  throw new HttpError(400)
}

/** Requests without a body sign their query as JSON, unless the operation defines another text. */
function signedTexts(request: FastifyRequest, handler?: Handler<never>): (string | Buffer)[] {
  const body = rawBody(request)
  // Signs the bytes as received: serializing the parsed JSON again could change spaces and so the
  // signature.
  if (body.length) return [body]
  const query = request.query as Record<string, string>
  // The query a=1&b=2 is signed as {"a":"1","b":"2"}. `flat` lets `signedText` return one text or
  // several.
  return [handler?.signedText ? handler.signedText(query) : JSON.stringify(query)].flat()
}

/**
 * One matching text is enough. The lengths are compared first because `timingSafeEqual` throws
 * when they differ.
 */
function isSigned(secret: string, texts: (string | Buffer)[], signature: string): boolean {
  const given = Buffer.from(signature)
  return texts.some(text => {
    const expected = Buffer.from(createHmac('sha256', secret).update(text).digest('hex'))
    return expected.length === given.length && timingSafeEqual(expected, given)
  })
}
