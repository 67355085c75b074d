import {useEffect, useRef} from 'react'
import {notConnected, type WebPageProps} from './webPageProps'
import {useEffectEvent} from '../useEffectEvent'

/** What an outside page may do in its frame; it cannot reach the app around it, nor lead it elsewhere. */
const allowed = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox'

/** An outside page. It finds nothing that earlier pages have stored. */
export function WebPage({url, onStart, onFinish, onHttpError, onError}: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const isOwn = new URL(url).origin === location.origin
  const begin = useEffectEvent(() => onStart(url))
  const judge = useEffectEvent(({status}: Response) => status >= 400 && onHttpError({url, status}))
  const fail = useEffectEvent(({message: description}: Error) => {
    const code = navigator.onLine ? -2 : notConnected
    onError({url, code, type: 'hostLookup', description, isMainFrame: true})
  })

  const follow = useEffectEvent(({source, data}: MessageEvent<{finishedPage?: unknown} | undefined>) => {
    const page = source === frame.current?.contentWindow && data?.finishedPage
    if (typeof page === 'string') onFinish(page)
  })

  // A frame keeps to itself how its page fared.
  useEffect(() => {
    const abort = new AbortController()
    begin()
    fetch(url, {method: 'HEAD', mode: 'no-cors', credentials: 'omit', signal: abort.signal}).then(
      answer => judge(answer),
      (error: Error) => abort.signal.aborted || fail(error),
    )
    return () => abort.abort()
  }, [url])

  // Nor does it tell where its page has led: the last page of a visit does, where somebody waits for it.
  useEffect(() => {
    addEventListener('message', follow)
    return () => removeEventListener('message', follow)
  }, [])

  return (
    <>
      <iframe
        ref={frame}
        title="Página web"
        src={url}
        // The app's own address would let the page out of its frame; others need theirs to work at all.
        sandbox={isOwn ? allowed : `${allowed} allow-same-origin`}
        referrerPolicy="no-referrer"
        onLoad={() => onFinish(url)}
        // Without it, an isolated page such as the app shows no frames of others.
        {...{credentialless: ''}}
        style={{flex: 1, width: '100%', border: 0, background: '#fff'}}
      />
      {!isOwn && (
        <a href={url} target="_blank" rel="noreferrer" style={leave}>
          ¿No ves la página? Ábrela en otra pestaña
        </a>
      )}
    </>
  )
}

const leave = {
  padding: 12,
  borderTop: '1px solid #E6EAF9',
  color: '#002DF9',
  font: '500 14px TTNorms, sans-serif',
  textAlign: 'center',
} as const
