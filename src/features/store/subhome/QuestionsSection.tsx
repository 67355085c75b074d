/*
 * Lists the frequent questions of the store's content and keeps the title of the open one as
 * state. The last question is special: opening it adds the call button and, after a second, asks
 * the parent to scroll down. The section is left out if there are no questions.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {kitCardBorder, kitWhite} from '@/design/palette'
import {QuestionList} from '@/design/lists/QuestionList'
import {Tile} from '@/design/Tile'
import {useTapPause} from '@/design/useTapPause'
import {callSupport} from '@/network/support'
import {SectionTitle} from '../catalogue/ProductRow'
import {useStore} from '../useStore'
import {LoadingRow} from './RecommendationsSection'

/** The last answer ends with a button to call the support, which `onLastOpened` scrolls into view. */
export const QuestionsSection = observer(function QuestionsSection({onLastOpened}: {onLastOpened: () => unknown}) {
  const {value: content, isLoading} = useStore().content
  const questions = content?.preguntasFrecuentes ?? []
  const [open, setOpen] = useState('')
  const {pauseTaps, pausedTaps} = useTapPause()
  // The placeholder is for the first load alone. If loading ends without content, the list is
  // empty and the next check returns null.
  if (!content && isLoading) return <LoadingRow />
  // The last question is recognised by its title, so another question with the same title would
  // also show the call button.
  const last = questions.at(-1)?.titulo
  if (!last) return null
  const showEnd = () => {
    pauseTaps()
    onLastOpened()
  }
  // The answer and the button add their height after this state change is drawn. Scrolling at once
  // would aim at the old end of the page, hence the delay of 1000 ms.
  const change = (question: string) => {
    setOpen(question)
    if (question === last) setTimeout(showEnd, 1000)
  }
  return (
    <View>
      <SectionTitle title="Preguntas frecuentes" />
      <View {...pausedTaps} style={styles.box}>
        <QuestionList
          questions={questions.map(({titulo, descripcion}) => ({question: titulo, answer: descripcion}))}
          open={open}
          onOpen={change}
        />
        {open === last && (
          <View style={styles.call}>
            <Tile picture="telephone_icon.svg" title="Llámanos" onPress={callSupport} />
          </View>
        )}
      </View>
    </View>
  )
})

const styles = StyleSheet.create({
  box: {
    marginHorizontal: 24,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  call: {paddingVertical: 16},
})
