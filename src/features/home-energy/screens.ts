export {HomeEnergyScreen} from './HomeEnergyScreen'
export {LocationAliasPage} from './registration/LocationAliasPage'
