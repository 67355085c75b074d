import {useEffect, useState} from 'react'
import {ask} from '@/design/questions'
import {PaymentWaiting} from '@/features/payments'

type ProgressProps = {
  /** By the seconds that have passed. */
  messageAt: (seconds: number) => string
  text?: string
  /** Leaves it; nobody can without. */
  onBack?: () => unknown
}

/** Covers the screen and tells what is going on; the caller closes it. */
export const showProgress = (progress: ProgressProps) => ask(() => <Progress {...progress} />, 'page')

export function Progress({messageAt, ...page}: ProgressProps) {
  const [seconds, setSeconds] = useState(0)
  useEffect(() => {
    const timer = setInterval(() => setSeconds(passed => passed + 1), 1000)
    return () => clearInterval(timer)
  }, [])
  return <PaymentWaiting title={messageAt(seconds)} {...page} />
}
