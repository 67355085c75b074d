import {ask} from '../../../design/questions'
import {FBAppEvents, firebaseGenericTag} from '../../../platform/analytics'
import {userDataState} from '../../../session/appState'
import {goToHQ} from '../../../session/home'
import type {RatedPurchase} from '../ratingApi'
import {ExperienceRatingScreen} from './ExperienceRatingScreen'
import {ExperienceState} from './ExperienceState'

/** Ends when the person goes back; a saved rating leads home. */
export async function openExperienceRating(purchase: RatedPurchase): Promise<void> {
  const state = new ExperienceState(purchase, userDataState.current.evaluaciones)
  const finish = async () => {
    if (!(await state.send())) return
    const event = {nota_evaluacion: state.grade}
    firebaseGenericTag('evaluacion_servicio_ok', event)
    void FBAppEvents.tagEvent('evaluacion_servicio_ok', event)
    await goToHQ()
  }
  await ask(() => <ExperienceRatingScreen rating={state} onFinish={finish} />, 'page').answered
}
