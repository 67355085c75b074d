/*
 * Shows the top-up type choice as a page; closing it calls returnToZezHome.
 */
import {returnToZezHome} from '../TransitCardStore'
import {TopUpTypeChoice} from './TopUpTypeChoice'

export const ZezOnboardingScreen = () => <TopUpTypeChoice onClose={returnToZezHome} />
