/*
 * Lays out the survey: stars, categories to improve and an optional comment. It keeps no state
 * itself. Each control writes to the `SurveyState` it is given, and MobX renders again what has
 * read the changed value. Sending is left to `onFinish`, so the page neither knows whether the
 * rating was saved nor closes itself.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {ChoiceChip, Chips} from '../ChoiceChip'
import {CommentField} from '../CommentField'
import {GradeStars} from '../GradeStars'
import {captionsOf} from '../grades'
import {QuestionHeader} from '../QuestionHeader'
import type {SurveyState} from './SurveyState'

type Props = {survey: SurveyState; onFinish: () => unknown}

/**
 * The setters of `survey` can be passed as bare handlers because the state is made with
 * `autoBind`; without it they would lose their `this`.
 */
export const SurveyPage = observer(function SurveyPage({survey, onFinish}: Props) {
  // Grade 0 means that no star is chosen, and the button then gets no handler. Coming from a star
  // of the card the grade is already set, so finishing is possible at once.
  const finish = survey.grade ? onFinish : undefined
  return (
    <Screen
      title="Evaluación de experiencia"
      contentStyle={styles.sections}
      bottom={<OrvelButton label="Finalizar" wide onPressed={finish} />}
    >
      <GradeStars grade={survey.grade} captions={captionsOf(survey.grades)} onSelect={survey.setGrade} />
      {survey.categories.length > 0 && <Categories survey={survey} />}
      <View>
        <QuestionHeader title="¿Quieres dejar un comentario?" text="(Opcional)" />
        <CommentField
          label="¿Quieres dejar un comentario?"
          hint="Escribe aquí..."
          value={survey.comment}
          onChange={survey.setComment}
        />
      </View>
    </Screen>
  )
})

/**
 * An observer of its own: ticking a category renders just this part again, and typing a comment
 * does not touch it.
 */
const Categories = observer(function Categories({survey}: {survey: SurveyState}) {
  return (
    <View>
      <View style={styles.marked}>
        <Picture name="lib/assets/point.png" width={24} height={24} />
        <QuestionHeader title="Cuéntanos en qué podemos mejorar" text="Elige 1 o más categorías (Opcional)" />
      </View>
      <Chips>
        {survey.categories.map(({id, nombre}, index) => {
          // A category is chosen by its displayed name, which is also what gets sent, so the name
          // is its identity here, not `id`.
          const isChosen = survey.chosenCategories.includes(nombre)
          // For example, id 2 when chosen gives `pump_icon_on.svg`; an id without an entry in
          // `icons`, such as 3, gives `cellphone_icon_off.svg` while it is not chosen.
          const name = `${icons[id] ?? 'cellphone'}_icon_${isChosen ? 'on' : 'off'}.svg`
          const icon = <Picture name={name} width={20} height={20} />
          const toggle = () => survey.toggleCategory(nombre)
          return <ChoiceChip key={index} label={nombre} icon={icon} isChosen={isChosen} onPress={toggle} />
        })}
      </Chips>
    </View>
  )
})

const icons: Record<number, string | undefined> = {1: 'attendant', 2: 'pump', 4: 'store'}

const styles = StyleSheet.create({
  sections: {paddingTop: 16, rowGap: 32},
  marked: {flexDirection: 'row', columnGap: 8},
})
