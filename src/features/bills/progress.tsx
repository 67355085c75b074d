import {useEffect, useState} from 'react'
import {ask} from '@/design/questions'
import {PaymentWaiting} from '@/features/payments'

type ProgressProps = {
  /** Returns the message for the seconds that have passed. */
  messageAt: (seconds: number) => string
  text?: string
  /** Called by the back button. Without `onBack` the user can't leave the page. */
  onBack?: () => unknown
}

/** Shows the progress on a page that the caller closes. */
export const showProgress = (progress: ProgressProps) => ask(() => <Progress {...progress} />, 'page')

export function Progress({messageAt, ...page}: ProgressProps) {
  const [seconds, setSeconds] = useState(0)
  useEffect(() => {
    const timer = setInterval(() => setSeconds(passed => passed + 1), 1000)
    return () => clearInterval(timer)
  }, [])
  return <PaymentWaiting title={messageAt(seconds)} {...page} />
}
