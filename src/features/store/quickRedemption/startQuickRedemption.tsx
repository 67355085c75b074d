import {currentPageName, openRoute} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {ask} from '@/design/questions'
import {position} from '@/platform/position'
import {openAppSettings} from '@/platform/phone/systemSettings'
import {explainLocationPermission} from '@/design/map/explainLocationPermission'
import {requireCard} from '../NoCardsSheet'
import {logGpsOffView, logNoPermissionView, logPermissionView} from './quickRedemptionEvents'
import {GpsOffSheet} from './GpsOffSheet'
import {openPayAtTill} from './openPayAtTill'
import {quickRedemption, type Campaign} from './QuickRedemption'
import {runAutomatch} from './runAutomatch'

/** Starts the use of a coupon or a promotion, which begins with finding the store that the user is in. */
export async function startQuickRedemption(campaign: Campaign, origin: string): Promise<void> {
  quickRedemption().begin(campaign, origin)
  if (!(await requireCard())) return
  const permission = await position.permission()
  if (permission === 'granted') return continueQuickRedemption()
  if (permission === 'permanentlyDenied') return payWithoutPosition()
  openRoute('/tindra/canje-rapido/ubicacion')
  logPermissionView()
}

async function continueQuickRedemption(): Promise<void> {
  if (await position.isOn()) return runAutomatch()
  ask(answer => <GpsOffSheet onClose={answer} />, 'sheet')
  logGpsOffView()
}

/** Requests the location permission, after the user has read the reason. */
export async function requestQuickRedeemLocation(): Promise<void> {
  const page = pageInFront()
  const permission = await position.request()
  if (permission === 'granted') {
    await continueQuickRedemption()
    // No store was found or chosen.
    if (currentPageName() === '/tindra/canje-rapido/ubicacion') page.close()
    return
  }
  if (permission === 'permanentlyDenied') return payWithoutPosition()
  if (!(await openAppSettings())) await explainLocationPermission()
}

function payWithoutPosition() {
  openPayAtTill()
  logNoPermissionView()
}
