/*
 * Lists the frequent questions and remembers per user which one is open. Opening writes to an
 * observable outside the page, and the observer then renders the list again.
 */
import {observable} from 'mobx'
import {observer} from 'mobx-react-lite'
import {Heading} from '@/design/Heading'
import {QuestionList} from '@/design/lists/QuestionList'
import {Screen} from '@/design/Screen'
import {AmplitudService} from '@/platform/analytics'
import {perUser} from '@/session/perUser'
import {questions} from './questions'

/** The open question, which stays open when the user comes back. */
const reading = perUser(() => observable({question: ''}))

export const CarbonFaqPage = observer(function CarbonFaqPage() {
  // An empty string means that no question is open, so closing one is stored but not logged as an
  // opening.
  const open = (question: string) => {
    reading().question = question
    if (question) AmplitudService.logEvent('aperturaPreguntaCompHuella', {pregunta: question})
  }
  return (
    <Screen>
      <Heading size={20}>Preguntas frecuentes</Heading>
      <QuestionList questions={questions} open={reading().question} onOpen={open} />
    </Screen>
  )
})
