export {PlacesMapScreen} from './PlacesMapScreen'
