import {useState} from 'react'
import {OrvelLoader} from '@/design/OrvelLoader'
import {Screen} from '@/design/Screen'
import {log} from '@/platform/log'
import {WebPage} from '@/platform/pages/webPage'
import {endingOf, type EnrolmentEnding, type EnrolmentEndings} from './endings'

type EnrolmentPageProps = {
  url: string
  endings: EnrolmentEndings
  onEnd: (ending?: EnrolmentEnding) => void
}

/** The page of the bank, or of who handles the cards, on which somebody adds a way to pay. */
export function EnrolmentPage({url, endings, onEnd}: EnrolmentPageProps) {
  const [isLoading, setIsLoading] = useState(true)
  const finish = (address: string) => {
    setIsLoading(false)
    const ending = endingOf(address, endings)
    if (ending) onEnd(ending)
  }
  return (
    <Screen
      title="Agrega una tarjeta"
      onBack={() => onEnd()}
      scrolls={false}
      margin={0}
      action={isLoading && <OrvelLoader size={20} />}
    >
      <WebPage
        url={url}
        onStart={() => setIsLoading(true)}
        onProgress={() => {}}
        onFinish={finish}
        onHttpError={({status}) => log.debug(`[EnrolmentPage] HTTP ${status}`)}
        onError={({description}) => log.debug(`[EnrolmentPage] ${description}`)}
      />
    </Screen>
  )
}
