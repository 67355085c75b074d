/*
 * Opens the rating page on a new `ExperienceState` and decides what follows its button.
 */
import {ask} from '@/design/questions'
import {userDataState} from '@/session/appState'
import {leaveService} from '@/session/home'
import type {RatedPurchase} from '../ratingApi'
import {logSavedGrade} from '../ratingEvents'
import {ExperienceRatingScreen} from './ExperienceRatingScreen'
import {ExperienceState} from './ExperienceState'

/** Resolves when the user goes back. After a saved rating the app returns home. */
export async function openExperienceRating(purchase: RatedPurchase): Promise<void> {
  const state = new ExperienceState(purchase, userDataState.current.evaluaciones)
  const finish = async () => {
    // After a failure the user has already been told why. The page stays open with its answers, so
    // the button can send them again.
    if (!(await state.send())) return
    logSavedGrade(state.grade)
    void leaveService()
  }
  await ask(() => <ExperienceRatingScreen rating={state} onFinish={finish} />, 'page').answered
}
