export {NimboPointsScreen} from './NimboPointsScreen'
export {syncNimboPoints} from './syncNimboPoints'
