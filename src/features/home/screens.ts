export {ComingSoonScreen} from './ComingSoonScreen'
export {HomeScreen} from './HomeScreen'
export {openKnownHome} from './openKnownHome'
export {SideMenu} from './menu/SideMenu'
