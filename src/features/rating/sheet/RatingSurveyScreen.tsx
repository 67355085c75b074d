/*
 * Draws the survey page from the state of the rating controller and keeps no state of its own. The
 * page shows either the error or the questions; each question gets the control that suits its
 * type, and the controls hand their input straight back to the controller. The controller's
 * methods are bound to it, so they can be passed as bare handlers. Changes return through the MobX
 * observers.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {BackGuard} from '@/design/overlays/BackGuard'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitBlue, kitGreyText, kitWhite} from '@/design/palette'
import {useContentName} from '@/design/pageContent'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {unknownText} from '@/network/change'
import {rendered} from '@/values/records'
import {ChoiceChip, Chips} from '../ChoiceChip'
import {CommentField} from '../CommentField'
import {GradeStars} from '../GradeStars'
import {QuestionHeader} from '../QuestionHeader'
import {PaleButton} from '../PaleButton'
import {ratingUnknown, type RatingQuestion} from '../ratingApi'
import {RemoteVector} from '../RemoteVector'
import type {StandardRatingController} from './StandardRatingController'

type Props = {rating: StandardRatingController}

/** The survey that belongs to a grade, with the questions of the back end. */
export const RatingSurveyScreen = observer(function RatingSurveyScreen({rating}: Props) {
  useContentName(rating.errorState ? 'error' : 'survey')
  return (
    <>
      {/* Disables the back gesture, which would lose the answers: only the screen's own controls leave it. */}
      {!!rating.survey && <BackGuard onBack={() => {}} />}
      {rating.errorState ? <ErrorView rating={rating} /> : <Survey rating={rating} />}
    </>
  )
})

const Survey = observer(function Survey({rating}: Props) {
  // The controller keeps the former survey until the new one arrives, so its star question stays
  // usable and the user can change the grade again meanwhile. During the very first load there is
  // no survey yet, and the loader stands alone.
  const {questions, isAsking} = rating
  // While the questions for another grade are loading, only the stars are shown.
  const shown = isAsking ? questions.filter(({tipo}) => tipo === 'stars') : questions
  // The finish button has no handler while questions load, because the score has already changed
  // but the options still belong to the former grade. The question type can be the React key since
  // `questions` holds one question of a type at most.
  return (
    <Screen
      title="Evaluación de experiencia"
      contentStyle={styles.questions}
      bottom={
        <View style={styles.buttons}>
          <OrvelButton label="Finalizar" wide onPressed={isAsking ? null : rating.finish} />
        </View>
      }
    >
      {shown.map(question => (
        <View key={question.tipo}>
          <QuestionHeader title={question.titulo} text={question.texto} />
          <Answer question={question} rating={rating} />
        </View>
      ))}
      {isAsking && (
        <View aria-busy style={styles.asking}>
          <OrvelLoader size={64} />
        </View>
      )}
    </Screen>
  )
})

/**
 * Chooses the control by the type of the question; a type without a control here draws nothing
 * below its header.
 */
const Answer = observer(function Answer({question, rating}: Props & {question: RatingQuestion}) {
  const {opciones, textoComentario, titulo} = question
  switch (question.tipo) {
    case 'stars':
      return <GradeStars grade={rating.score} onSelect={rating.selectScore} />
    case 'options':
      return (
        <Chips>
          {opciones.map(option => {
            // Compares by identity. This works because the controller stores surveys and chosen
            // options by reference, without MobX proxies, and picks the kept options out of the
            // new survey when the grade changes.
            const isChosen = rating.selectedOptions.includes(option)
            const icon = <RemoteVector url={option.imagen} size={20} tint={isChosen ? kitWhite : kitBlue} />
            const toggle = () => rating.toggleOption(option)
            return (
              <ChoiceChip key={option.texto} label={option.texto} icon={icon} isChosen={isChosen} onPress={toggle} />
            )
          })}
        </Chips>
      )
    case 'comment':
      // A question without a title uses the comment text as its label, so label and hint are then
      // the same.
      return (
        <CommentField
          label={rendered(titulo) || rendered(textoComentario)}
          hint={rendered(textoComentario)}
          value={rating.comment}
          onChange={rating.setComment}
        />
      )
    default:
      return null
  }
})

/**
 * Not an observer itself: the page above reads `errorState` and draws this view again when it
 * changes.
 */
function ErrorView({rating}: Props) {
  const error = rating.errorState
  // An error with `score` means that questions did not load; one with `unsent` means that the
  // rating was not saved. Only for an unsent rating of kind `lost`, where no response came, does
  // the text have to say that the outcome is unknown.
  const isUnknown = error && 'unsent' in error && error.unsent.kind === 'lost'
  // Leaving after an unsent rating gives the result `failed`, but after a failed load the rating
  // counts as cancelled. Trying again returns to the filled-in survey in the first case and loads
  // the questions in the second.
  const buttons = (
    <View style={styles.buttons}>
      <PaleButton label="Salir" onPressed={rating.exit} />
      <OrvelButton label="Reintentar" wide onPressed={rating.retry} />
    </View>
  )
  return (
    <Screen hasBack={false} contentStyle={styles.problem} bottom={buttons}>
      <Picture name="lib/assets/svg/error_icon.svg" height={64} />
      <Heading size={24} style={styles.title}>
        Tuvimos un problema
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        {isUnknown ? unknownText(ratingUnknown) : 'Por favor, inténtalo nuevamente.'}
      </Text>
    </Screen>
  )
}

const styles = StyleSheet.create({
  questions: {paddingTop: 16, rowGap: 32},
  problem: {paddingTop: 168, alignItems: 'center'},
  title: {marginTop: 32, marginBottom: 12, textAlign: 'center'},
  centred: {textAlign: 'center'},
  asking: {alignItems: 'center'},
  buttons: {rowGap: 12, paddingBottom: 16},
})
