import type {Routes} from '../../design/navigation'
import {NearbyMapScreen} from './nearby/NearbyMapScreen'
import {WorldsMapScreen} from './worlds/WorldsMapScreen'

export {MapFilterPage} from './nearby/MapFilterPage'
export {PlaceSearchSheet} from './nearby/PlaceSearchSheet'

export function MapScreen({route: {params}}: {route: {params: Routes['/map']}}) {
  return params?.mode ? (
    <NearbyMapScreen mode={params.mode} listed={params.listed} />
  ) : (
    <WorldsMapScreen worldCode={params?.tab} />
  )
}
