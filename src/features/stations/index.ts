export {OpenWithControl} from './directions/OpenWithControl'
