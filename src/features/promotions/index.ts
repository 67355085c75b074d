export {validityText} from './promotionTexts'
