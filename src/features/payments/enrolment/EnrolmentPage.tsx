/*
 * Shows the bank's page and calls `onEnd` once a loaded address matches one of the given endings.
 * Going back calls it without an ending, which leaves the result open.
 */
import {useState} from 'react'
import {Retry} from '@/design/notices/Retry'
import {OrvelLoader} from '@/design/OrvelLoader'
import {Screen} from '@/design/Screen'
import {log} from '@/platform/log'
import {WebPage} from '@/platform/pages/webPage'
import {isUnreachable, type LoadingError} from '@/platform/pages/webPageProps'
import {endingOf, type EnrolmentEnding, type EnrolmentEndings} from './endings'

type EnrolmentPageProps = {
  url: string
  endings: EnrolmentEndings
  onEnd: (ending?: EnrolmentEnding) => void
}

/** The bank's web page on which the user adds a payment method. */
export function EnrolmentPage({url, endings, onEnd}: EnrolmentPageProps) {
  // True from the start, so that the loader shows before the page reports anything.
  const [isLoading, setIsLoading] = useState(true)
  const [hasFailed, setHasFailed] = useState(false)
  const finish = (address: string) => {
    setIsLoading(false)
    // Pages on the way to the end match nothing, and the user simply goes on.
    const ending = endingOf(address, endings)
    if (ending) onEnd(ending)
  }
  const fail = (error: LoadingError) => {
    log.debug(`[EnrolmentPage] ${error.description}`)
    // Other loading errors are logged and leave the page as it is.
    if (!isUnreachable(error)) return
    setIsLoading(false)
    // Takes the web page off the screen. Trying again mounts a new one, which starts over at
    // `url`.
    setHasFailed(true)
  }
  return (
    <Screen
      title="Agrega una tarjeta"
      onBack={() => onEnd()}
      scrolls={false}
      margin={0}
      action={isLoading && <OrvelLoader size={20} />}
    >
      {hasFailed ? (
        <Retry text="Revisa tu conexión y vuelve a intentarlo" onPress={() => setHasFailed(false)} />
      ) : (
        <WebPage
          url={url}
          onStart={() => setIsLoading(true)}
          onProgress={() => {}}
          onFinish={finish}
          onHttpError={({status}) => log.debug(`[EnrolmentPage] HTTP ${status}`)}
          onError={fail}
        />
      )}
    </Screen>
  )
}
