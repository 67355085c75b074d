import {observable, runInAction, type IObservableValue} from 'mobx'
import {observer} from 'mobx-react-lite'
import {Fragment, type ComponentType, type ReactNode} from 'react'
import {ask} from '@/design/questions'

/** Shows a page and returns its answer, or `undefined` when the user has left. */
export type Show = <Answer>(draw: (answer: (value?: Answer) => void) => ReactNode) => Promise<Answer | undefined>

export const showPage: Show = draw => ask(draw, 'page').answered

export type Way = {onContinue: () => unknown; onClose: () => void}

/** Shows a page on which the user can continue or cancel. Returns whether they continue. */
export async function goesOn(Page: ComponentType<Way>, show = showPage): Promise<boolean> {
  const isGoing = await show<boolean>(answer => <Page onContinue={() => answer(true)} onClose={() => answer(false)} />)
  return isGoing ?? false
}

/**
 * Opens one page for a flow of many steps: each step replaces the previous one, and the system's back leaves the whole
 * flow. Between two steps the page shows `resting`.
 */
export function openStage<Result>(resting: ReactNode) {
  const content = observable.box(resting, {deep: false})
  const set = (page: ReactNode) => runInAction(() => content.set(page))
  let step = 0
  const show: Show = draw =>
    new Promise(settle => {
      const answer: Parameters<typeof draw>[0] = value => {
        // Ignores a second tap, which may come when the next step is shown already.
        if (content.get() !== page) return
        set(resting)
        settle(value)
      }
      const page = <Fragment key={step++}>{draw(answer)}</Fragment>
      set(page)
    })
  return {show, ...ask<Result>(() => <Stage content={content} />, 'page')}
}

const Stage = observer(function Stage({content}: {content: IObservableValue<ReactNode>}) {
  return content.get()
})
