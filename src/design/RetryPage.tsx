/*
 * Centres a `Retry` notice on a `Screen`, which takes `barTitle` and `onBack`, while the remaining
 * props go on to `Retry`.
 */
import type {ComponentProps} from 'react'
import {Retry} from './notices/Retry'
import {Screen} from './Screen'

type RetryPageProps = ComponentProps<typeof Retry> & {barTitle?: string; onBack?: () => unknown}

/** A page of which nothing could be loaded. */
export const RetryPage = ({barTitle, onBack, ...retry}: RetryPageProps) => (
  <Screen title={barTitle} onBack={onBack} contentStyle={{justifyContent: 'center'}}>
    <Retry {...retry} />
  </Screen>
)
