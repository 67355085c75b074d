import {WorldsMapScreen} from './worlds/WorldsMapScreen'
import type {Routes} from '../../design/navigation'

export function MapScreen({route: {params}}: {route: {params: Routes['/map']}}) {
  return <WorldsMapScreen worldCode={params?.tab} />
}
