/*
 * Shows a row of stars that is either a question or an answer, depending on whether the purchase
 * already has a grade. A tapped star is handed to the survey flow, and the card waits for its
 * outcome. The saved grade belongs to the parent: the card reports it through `onRated` and shows
 * it once it comes back as `grade`.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitCardBorder, kitWhite} from '@/design/palette'
import {userDataState} from '@/session/appState'
import {GradeStars} from '../GradeStars'
import {captionsOf} from '../grades'
import type {RatedPurchase} from '../ratingApi'
import {openSurveyFromCardStar, type SurveyOptions} from './openSurvey'

export type RatingCardProps = {
  purchase: RatedPurchase
  /** 0 for a purchase without a rating. */
  grade: number
  /**
   * Decides what follows a saved survey: `pushed` returns to this receipt, otherwise the app goes
   * home.
   */
  mode: SurveyOptions['mode']
  onSkip: () => unknown
  /** Called with the grade once it is saved. */
  onRated?: (grade: number) => unknown
}

/** Asks for a rating at the foot of a receipt, or shows the one that was given. */
export const RatingCard = observer(function RatingCard({purchase, grade, mode, onSkip, onRated}: RatingCardProps) {
  // The star that stays lit while the survey is open; 0 when there is none.
  const [tapped, setTapped] = useState(0)
  const captions = captionsOf(userDataState.current.evaluaciones)
  const rate = async (chosen: number) => {
    setTapped(chosen)
    const given = await openSurveyFromCardStar(purchase, chosen, mode)
    // Runs whether or not the rating was saved. After a canceled survey the stars are empty again
    // and can be tapped anew.
    setTapped(0)
    // `given` is `undefined` when nothing was saved, and the parent then hears nothing.
    if (given) onRated?.(given)
  }
  // A saved grade wins over a tapped one: with `grade` 0 and `tapped` 3 three stars are lit, with
  // `grade` 5 always five. It also removes the tap handler and the skip button.
  return (
    <View style={styles.card}>
      <Heading size={16} weight={500} style={styles.title}>
        {grade ? 'Esta fue tu evaluación' : '¿Cómo evalúas tu experiencia?'}
      </Heading>
      <GradeStars grade={grade || tapped} captions={captions} onSelect={grade ? undefined : rate} />
      {!grade && <OrvelButton label="Omitir" size="normal" style={OrvelButtonStyle.text} onPressed={onSkip} />}
    </View>
  )
})

const styles = StyleSheet.create({
  card: {
    rowGap: 12,
    paddingHorizontal: 16,
    paddingTop: 20,
    paddingBottom: 12,
    borderTopWidth: 1,
    borderColor: kitCardBorder,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: kitWhite,
  },
  title: {textAlign: 'center'},
})
