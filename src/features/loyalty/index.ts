export {ActivitySection} from './activity/ActivitySection'
