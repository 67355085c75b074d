export {openDeclarations} from './openDeclarations'
export {DeclarationNoticeScreen, DeclarationsScreen} from './listScreens'
export {FundsOriginScreen, SupportingDocumentsScreen, SwornDeclarationScreen} from './formScreens'
