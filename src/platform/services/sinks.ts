import {untilDrawn} from '@/values/pause'
import {backendOrigin} from '../address'

type Sink = 'firebase' | 'amplitude' | 'social' | 'crash'

/** Hands a record to an outside analytics service; the local back end stands in for all of them. */
export async function sendToSink(sink: Sink, record: Record<string, unknown>): Promise<void> {
  // A report never holds up what it tells of.
  await untilDrawn()
  const answer = await fetch(`${backendOrigin()}/platform/analytics/${sink}`, {
    method: 'POST',
    headers: {'Content-Type': 'application/json'},
    body: JSON.stringify(record),
    keepalive: true,
  })
  if (!answer.ok) throw new Error(`analytics: HTTP ${answer.status}`)
}
