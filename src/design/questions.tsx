import {StackActions, useRoute} from '@react-navigation/native'
import {useEffect, useState, type ReactNode} from 'react'
import {closeScreen, navigation, openRoutes} from './navigation'
import {showQuestion} from './waiting'

/**
 * A dialog is centred, a sheet slides up from the bottom, and a page fills the screen. A 'bottomPage' is a page that
 * slides up from the bottom. Each one is a route, so that the system's back closes it like any other screen.
 */
type QuestionKind = 'dialog' | 'sheet' | 'page' | 'bottomPage'

export type Question<Answer> = {
  /** Resolves with the answer, or with `undefined` when the user goes back or the navigation is reset. */
  answered: Promise<Answer | undefined>
  /** Closes exactly this question, even if others lie over it. */
  close(answer?: Answer): void
  /** Whether a page lies over the question, for example from a link. */
  isCovered(): boolean
}

type Open = {draw: () => ReactNode; settle: (answer: unknown) => void}

const open = new Map<string, Open>()
let count = 0

/**
 * Shows a question to the user and waits:
 * `const choice = await ask<Card>(answer => <CardSheet onPick={answer} />).answered`.
 */
export function ask<Answer = void>(
  draw: (answer: (value?: Answer) => void) => ReactNode,
  kind: QuestionKind = 'dialog',
): Question<Answer> {
  const id = `${Date.now().toString(36)}-${count++}`
  const close = (value?: Answer) => closeQuestion(id, value)
  const answered = new Promise<Answer | undefined>(settle => {
    if (!navigation.isReady()) return settle(undefined)
    const endQuestion = showQuestion()
    open.set(id, {
      draw: () => draw(close),
      settle: answer => {
        endQuestion()
        settle(answer as Answer | undefined)
      },
    })
    navigation.dispatch(StackActions.push(kind, {question: id}))
  })
  return {answered, close, isCovered: () => isCovered(id)}
}

function isCovered(id: string) {
  const routes = openRoutes()
  const index = routes.findIndex(route => questionOf(route) === id)
  return index >= 0 && routes.slice(index).some(({name}) => name.startsWith('/'))
}

function closeQuestion(id: string, answer?: unknown) {
  const question = open.get(id)
  if (!question) return
  open.delete(id)
  const route = openRoutes().find(candidate => questionOf(candidate) === id)
  if (route) closeScreen(route.key)
  question.settle(answer)
}

function questionOf(route: {params?: object}) {
  return (route.params as {question?: string} | undefined)?.question
}

/** Resolves questions whose route has been closed, by back or by a reset, with `undefined`. */
export function settleLeftQuestions() {
  const alive = new Set(openRoutes().map(questionOf))
  for (const [id, question] of open) {
    if (alive.has(id)) continue
    open.delete(id)
    question.settle(undefined)
  }
}

/** The screen of all question routes. */
export function QuestionScreen({route}: {route: {params?: object}}) {
  const {key} = useRoute()
  const [question] = useState(() => open.get(questionOf(route) ?? ''))
  // The browser's forward button restores the route, but not the question.
  useEffect(() => {
    if (!question) closeScreen(key)
  }, [question, key])
  return question?.draw() ?? null
}
