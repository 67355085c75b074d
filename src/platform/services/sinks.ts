import {untilDrawn} from '@/values/pause'
import {address} from '../address'

type Sink = 'firebase' | 'amplitude' | 'social' | 'crash'

/** The local back end stands in for all outside analytics services; without it, nobody is told. */
export async function sendToSink(sink: Sink, record: Record<string, unknown>): Promise<void> {
  const sinks = address('ANALYTICS_URL')
  if (!sinks) return
  // A report never holds up what it tells of.
  await untilDrawn()
  const answer = await fetch(`${sinks}/${sink}`, {
    method: 'POST',
    headers: {'Content-Type': 'application/json'},
    body: JSON.stringify(record),
    keepalive: true,
  })
  if (!answer.ok) throw new Error(`analytics: HTTP ${answer.status}`)
}
