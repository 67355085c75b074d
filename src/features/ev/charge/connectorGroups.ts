import type {ConnectorView} from '../evApi'

/** Groups connectors by whether they have a cable. The group with connector number 1 comes first. */
export function groupConnectorsByCable<Connector extends Pick<ConnectorView, 'number' | 'hasCable'>>(
  connectors: Connector[],
) {
  const sorted = [...connectors].sort(({number: a = ''}, {number: b = ''}) => (a < b ? -1 : 1))
  const group = (title: string, hasCable: boolean | undefined) => ({
    title,
    connectors: sorted.filter(connector => connector.hasCable === hasCable),
  })
  const withCable = group('Con cable', true)
  const without = group('Sin cable', false)
  const others = group('Otros conectores', undefined)
  const groups = withCable.connectors[0]?.number === '1' ? [withCable, without, others] : [without, withCable, others]
  return groups.filter(({connectors}) => connectors.length)
}
