import type {ConnectorView} from '../evApi'

/** The group with number 1 comes first. */
export function groupConnectorsByCable<Connector extends Pick<ConnectorView, 'number' | 'hasCable'>>(
  connectors: Connector[],
) {
  const sorted = [...connectors].sort((a, b) => (a.number < b.number ? -1 : 1))
  const withCable = {title: 'Con cable', connectors: sorted.filter(({hasCable}) => hasCable)}
  const without = {title: 'Sin cable', connectors: sorted.filter(({hasCable}) => !hasCable)}
  const groups = withCable.connectors[0]?.number === '1' ? [withCable, without] : [without, withCable]
  return groups.filter(group => group.connectors.length)
}
