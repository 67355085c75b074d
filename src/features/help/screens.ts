export {ArticleDetailsPage} from './ArticleDetailsPage'
export {HelpCenterHomePage} from './HelpCenterHomePage'
export {HelpCenterSectionPage} from './HelpCenterSectionPage'
