import type {Routes} from '../../design/navigation'
import {AllCompaniesMapScreen} from './allCompanies/AllCompaniesMapScreen'
import {WorldsMapScreen} from './map/WorldsMapScreen'

export {MapFilterPage} from './allCompanies/MapFilterPage'
export {PlaceSearchSheet} from './allCompanies/PlaceSearchSheet'

export function MapScreen({route: {params}}: {route: {params: Routes['/map']}}) {
  return params?.mode ? (
    <AllCompaniesMapScreen mode={params.mode} listed={params.listed} />
  ) : (
    <WorldsMapScreen worldCode={params?.tab} />
  )
}
