import {useNavigation} from '@react-navigation/native'
import {Component, type ErrorInfo, type ReactNode} from 'react'
import {showAlert} from '@/design/dialogs'
import {resetToRoute} from '@/design/navigation'
import {recordNonFatalError} from '@/platform/services/crashReports'

/** Closes a screen that throws while rendering. The others stay. */
export function ScreenGuard({children}: {children: ReactNode}) {
  const {canGoBack, goBack} = useNavigation()
  return <Boundary onLeave={() => (canGoBack() ? goBack() : resetToRoute('/'))}>{children}</Boundary>
}

type BoundaryProps = {onLeave: () => void; children: ReactNode}

class Boundary extends Component<BoundaryProps, {hasFailed: boolean}> {
  static getDerivedStateFromError = () => ({hasFailed: true})

  override state = {hasFailed: false}

  override componentDidCatch(error: Error, {componentStack}: ErrorInfo) {
    recordNonFatalError(error, componentStack ?? '')
    void this.tell()
  }

  private async tell() {
    await showAlert({
      kind: 'error',
      title: 'Tuvimos un problema',
      message: 'Ups! Tuvimos un problema, por favor vuelve a intentarlo',
      primaryLabel: 'Entendido',
    })
    this.props.onLeave()
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children
  }
}
