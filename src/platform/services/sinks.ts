import {whenIdle} from '@/values/pause'
import {address} from '../address'

type Sink = 'firebase' | 'amplitude' | 'social' | 'crash'

/**
 * Sends a record to an analytics service, all of which the local back end replaces. Does nothing without
 * `ANALYTICS_URL`.
 */
export async function sendToSink(sink: Sink, record: Record<string, unknown>): Promise<void> {
  const sinks = address('ANALYTICS_URL')
  if (!sinks) return
  // Reporting must not delay the page that a tap opens.
  await whenIdle()
  const answer = await fetch(`${sinks}/${sink}`, {
    method: 'POST',
    headers: {'Content-Type': 'application/json'},
    body: JSON.stringify(record),
    keepalive: true,
  })
  if (!answer.ok) throw new Error(`analytics: HTTP ${answer.status}`)
}
