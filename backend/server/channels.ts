/*
 * Joins the channel operations of all features and answers calls to them. An envelope opens the
 * request, giving the operation, its body and a function that seals the answer. The operation then
 * runs through carryOut, so faults apply to it too.
 */
import {map, or, text} from '@/values/records'
import {refused} from './answers'
import {carryOut} from './carryOut'
import type {Answer, Envelope, Feature, Handler, UserCall} from './feature'
import {toJson} from './links'
import {withBody} from './receive'

interface Channel {
  path: string
  operations: Record<string, Handler<UserCall>>
  open: Envelope
}

const plain: Envelope = ({read}) => {
  const {tipoTransaccion, body} = read({tipoTransaccion: text, body: or(map, {})})
  return {operation: tipoTransaccion, body, seal: answer => answer}
}

/** Collects the operations of each channel. Several features may share one. */
export function channelsOf(features: Feature[]): Channel[] {
  const channels = new Map<string, Channel>()
  // Collected before the loop, so a feature can supply the envelope for a channel whose operations
  // come from another.
  const envelopes = Object.assign({}, ...features.map(feature => feature.envelopes)) as Record<string, Envelope>
  for (const [path, operations] of features.flatMap(feature => Object.entries(feature.channels ?? {}))) {
    // Starts from a new object, because the operations are merged into it and the features' own
    // tables must stay unchanged.
    const channel = channels.get(path) ?? {path, operations: {}, open: envelopes[path] ?? plain}
    const twice = Object.keys(operations).find(operation => operation in channel.operations)
    if (twice) throw new Error(`${path}: ${twice} is answered by two features`)
    Object.assign(channel.operations, operations)
    channels.set(path, channel)
  }
  return [...channels.values()]
}

export async function answerOnChannel({path, operations, open}: Channel, call: UserCall): Promise<Answer> {
  const opened = open(call)
  // A request that cannot be opened has no seal, so its refusal goes out as it is.
  if ('refusal' in opened) return opened.refusal
  const {operation, body, seal} = opened
  const handler = Object.hasOwn(operations, operation) ? operations[operation] : undefined
  if (!handler) return seal(refused('Operación desconocida', '404'))
  // The handler reads the opened body instead of the outer request. Faults can be set for the
  // operation, the channel's path or everything.
  const answer = await carryOut([operation, path, '*'], handler, {...call, ...withBody(body)})
  // Links have to be inserted before the response is encrypted.
  return open === plain ? answer : seal(JSON.parse(toJson(answer, call.origin)) as Answer)
}
