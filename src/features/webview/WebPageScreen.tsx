import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelLoader} from '@/design/OrvelLoader'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {WebPage} from '@/platform/pages/webPage'
import {CustomWebviewController} from './CustomWebviewController'
import type {OpenedPage} from './routes'

export const WebPageScreen = observer(function WebPageScreen({route}: {route: {params: OpenedPage}}) {
  const {url, errorEvent, showsHost} = route.params
  const [page] = useState(() => new CustomWebviewController(errorEvent, url))
  const {failure} = page
  const title = showsHost ? page.host : route.params.title
  if (failure) {
    return (
      <PicturePage
        picture="service-error-landscape.svg"
        barTitle={title}
        hasBack
        title="No fue posible mostrar la información"
        text={failure.message}
        bottom={<OrvelButton label={failure.button} wide onPressed={failure.onPress} />}
      />
    )
  }
  return (
    <Screen title={title} scrolls={false} margin={0} action={page.loading && <OrvelLoader size={24} />}>
      <WebPage
        key={page.attempt}
        url={url}
        onStart={page.onWebViewPageStarted}
        onProgress={page.onWebViewProgress}
        onFinish={page.onWebViewPageFinished}
        onHttpError={page.onWebViewHttpError}
        onError={page.onWebViewResourceError}
        onAddress={page.setAddress}
      />
    </Screen>
  )
})
