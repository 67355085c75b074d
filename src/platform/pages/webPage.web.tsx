import {useEffect, useRef} from 'react'
import {notConnected, type WebPageProps} from './webPageProps'
import {useEffectEvent} from '../useEffectEvent'

/** Sandbox permissions of an external page: it can neither access the app nor navigate it. */
const allowed = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox'

/**
 * Milliseconds after the frame has loaded in which a failed test of the connection still counts. Browsers also report a
 * frame as loaded when it shows their own error page, but later the user may be typing on the real one.
 */
const testMs = 5000

/** Shows an external page in a frame, without data of earlier pages. */
export function WebPage({url, onStart, onFinish, onHttpError, onError}: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const test = useRef<AbortController>(null)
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

  // A frame does not report whether its page has loaded, so a separate request tests the connection.
  useEffect(() => {
    const abort = new AbortController()
    test.current = abort
    begin()
    fetch(url, {method: 'HEAD', mode: 'no-cors', credentials: 'omit', signal: abort.signal}).then(
      answer => judge(answer),
      (error: Error) => abort.signal.aborted || fail(error),
    )
    return () => abort.abort()
  }, [url])

  const finish = () => {
    onFinish(url)
    const {current} = test
    setTimeout(() => current?.abort(), testMs)
  }

  // A frame does not report its URL either. Where a flow needs to know the outcome, the last page of the visit posts a
  // message.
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
        // With `allow-same-origin`, a page of the app's own origin could leave its sandbox. Other pages need it to work
        // at all.
        sandbox={isOwn ? allowed : `${allowed} allow-same-origin`}
        referrerPolicy="no-referrer"
        onLoad={finish}
        // Incognito mode, as on phones, in browsers that know this attribute.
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
