import {StackActions, useNavigation} from '@react-navigation/native'
import {useEffect, useState, type ReactNode} from 'react'
import {asOwnStep, closeScreen, navigation, openRoutes} from './navigation'
import {showQuestion} from './waiting'
import {useEffectEvent} from '@/platform/useEffectEvent'

/**
 * A dialog stands in the middle, a sheet comes up from the bottom edge, a page fills the screen; one that is asked for
 * in the middle of something can come up from the bottom as well.
 * Each is a route of its own, so that the system's back closes it like any other screen.
 */
type QuestionKind = 'dialog' | 'sheet' | 'page' | 'bottomPage'

export type Question<Answer> = {
  /** Settles with what the question was answered with, or with nothing when it was left by back or a reset. */
  answered: Promise<Answer | undefined>
  /** Closes exactly this question, also from under another one. */
  close(answer?: Answer): void
}

type Open = {draw: () => ReactNode; settle: (answer: unknown) => void; isShown?: boolean}

const open = new Map<string, Open>()
let count = 0

/** Asks the person something and waits: `const choice = await ask<Card>(answer => <CardSheet onPick={answer} />).answered`. */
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
    asOwnStep(() => {
      const question = open.get(id)
      if (!question) return
      question.isShown = true
      navigation.dispatch(StackActions.push(kind, {question: id}))
    })
  })
  return {answered, close}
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

/** Questions whose route has gone, by back or by a reset, are answered with nothing. */
export function settleLeftQuestions() {
  const alive = new Set(openRoutes().map(questionOf))
  for (const [id, question] of open) {
    if (alive.has(id) || !question.isShown) continue
    open.delete(id)
    question.settle(undefined)
  }
}

/** The screen of every question route. */
export function QuestionScreen({route}: {route: {params?: object}}) {
  const [question] = useState(() => open.get(questionOf(route) ?? ''))
  const leave = useEffectEvent(useNavigation().goBack)
  // A browser's "forward" brings the route back, but not the question.
  useEffect(() => {
    if (!question) leave()
  }, [question])
  return question?.draw() ?? null
}
