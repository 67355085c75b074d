export {StationDetailPage} from './StationDetailPage'
