export {AllCompaniesMapScreen} from './allCompanies/AllCompaniesMapScreen'
export {MapFilterPage} from './allCompanies/MapFilterPage'
export {PlaceSearchSheet} from './allCompanies/PlaceSearchSheet'
export {WorldsMapScreen} from './map/WorldsMapScreen'
