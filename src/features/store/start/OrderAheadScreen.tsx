import {OrderAheadOnboardingScreen} from '../orderAhead/OrderAheadOnboardingScreen'
import {finishOrderAheadOnboarding} from './findStore'

export const OrderAheadScreen = () => <OrderAheadOnboardingScreen onFinish={finishOrderAheadOnboarding} />
