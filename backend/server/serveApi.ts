import type {FastifyInstance, FastifyReply, FastifyRequest} from 'fastify'
import {UnreadableRecord} from '@/values/records'
import {HttpError, Reply} from './answers'
import {bases, type Base} from './bases'
import {carryOut, LostAnswer} from './carryOut'
import {answerOnChannel, channelsOf} from './channels'
import type {Answer, Call, Feature, Handler, Method} from './feature'
import {toJson} from './links'
import {statusOf, toTheLetter} from './answerFormat'
import {maxBytes, maxBytesWithoutUser} from './limits'
import {isMultipart, originOf, queryOf, receive, receiveFromPhone, receiveFromUser} from './receive'
import type {World} from './world'

/** Serves the operations of all features. `world` returns the current data. */
export function serveApi(app: FastifyInstance, features: Feature[], world: () => World) {
  const timeouts = new Timeouts()
  for (const {open = {}, phone = {}, user = {}} of features) {
    serveAll(open, receive, maxBytesWithoutUser)
    serveAll(phone, receiveFromPhone, maxBytesWithoutUser)
    serveAll(user, receiveFromUser, maxBytes)
  }
  for (const channel of channelsOf(features))
    serve(`POST people ${channel.path}`, request => answerOnChannel(channel, receiveFromUser(request, world())))

  function serveAll<C extends Call>(
    handlers: Record<string, Handler<C>>,
    receiveCall: (request: FastifyRequest, world: World, handler: Handler<C>) => C,
    bodyLimit: number,
  ) {
    for (const [address, handler] of Object.entries(handlers)) {
      const {base, path} = parseAddress(address)
      const names = base === 'local' ? [] : base === 'platform' ? [path] : [path, '*']
      serve(address, request => carryOut(names, handler, receiveCall(request, world(), handler)), {
        bodyLimit: base === 'local' ? maxBytes : bodyLimit,
        upload: handler.upload,
      })
    }
  }

  function serve(
    address: string,
    answer: (request: FastifyRequest) => Promise<Answer>,
    {bodyLimit = maxBytes, upload}: {bodyLimit?: number; upload?: Handler<Call>['upload']} = {},
  ) {
    const {method, base, path} = parseAddress(address)
    const answerOrFail = async (request: FastifyRequest, reply: FastifyReply) => {
      try {
        if (timeouts.isRepeated(request)) throw new HttpError(408)
        if (base === 'local' && !isThisMachine(request)) throw new HttpError(403)
        const answered = await answer(request)
        if (answered instanceof Reply) {
          // Cached like the real pictures, so that home shows them at once next time.
          if (answered.type.startsWith('image/')) reply.header('Cache-Control', 'public, max-age=3600')
          return reply.code(answered.status).headers(answered.headers).type(answered.type).send(answered.content)
        }
        // Only the company's own servers may use the other format, not the external services and the journeys' controls.
        if (base === 'local' || base === 'platform') toTheLetter(answered)
        // The browser must not cache personal data.
        const json = reply
          .code(statusOf(answered))
          .type('application/json; charset=utf-8')
          .header('Cache-Control', 'no-store')
        return json.send(toJson(answered, originOf(request)))
      } catch (error) {
        if (error instanceof HttpError && error.status === 408) timeouts.remember(request)
        return fail(reply, error, path)
      }
    }
    const refuseUnexpected = async (request: FastifyRequest, reply: FastifyReply) => {
      const isExpected = isMultipart(request) && upload?.isExpected({world: world(), query: queryOf(request)})
      if (!isExpected) return fail(reply, new HttpError(403), path)
    }
    app.route({
      method,
      url: bases[base] + path,
      bodyLimit: upload?.maxBytes ?? bodyLimit,
      onRequest: upload && refuseUnexpected,
      handler: answerOrFail,
    })
  }
}

function parseAddress(address: string) {
  const [method, base, path = ''] = address.split(' ') as [Method, Base, string?]
  return {method, base, path}
}

/** Refuses other machines, other web pages, and host names that were redirected to this machine. */
const isThisMachine = ({ip, hostname, headers}: FastifyRequest) =>
  ['127.0.0.1', '::1', '::ffff:127.0.0.1'].includes(ip) &&
  ['localhost', '127.0.0.1', '[::1]'].includes(hostname) &&
  !['cross-site', 'same-site'].includes(String(headers['sec-fetch-site']))

function fail(reply: FastifyReply, error: unknown, path: string) {
  if (error instanceof LostAnswer) return breakOff(reply)
  if (error instanceof UnreadableRecord)
    return reply.code(400).send({statusCode: '400', technicalMessage: error.message})
  if (error instanceof HttpError)
    return reply.code(error.status).send(error.status === 408 ? '' : {statusCode: String(error.status)})
  console.error(`${path} failed:`, error)
  return reply.code(500).send({statusCode: '500'})
}

/**
 * Browsers repeat a request that was answered with 408 on a reused connection, and the app only sees the last response.
 * So the repeated request has to time out, too.
 */
class Timeouts {
  private last = {call: '', at: 0}

  remember(request: FastifyRequest) {
    const isFromBrowser = 'sec-fetch-site' in request.headers
    if (isFromBrowser) this.last = {call: textOf(request), at: Date.now()}
  }

  isRepeated = (request: FastifyRequest) => Date.now() - this.last.at < 200 && this.last.call === textOf(request)
}

const textOf = ({url, body}: FastifyRequest) => `${url} ${String(body)}`

/** Browsers repeat a request whose connection closes before any response, so the first bytes are sent before that. */
function breakOff(reply: FastifyReply) {
  reply.hijack()
  reply.raw.writeHead(200, {'Content-Length': 2})
  reply.raw.write('{', () => reply.raw.destroy())
}
