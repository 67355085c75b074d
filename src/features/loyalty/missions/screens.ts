export {MissionDetailScreen} from './MissionDetailScreen'
export {MissionsScreen} from './MissionsScreen'
