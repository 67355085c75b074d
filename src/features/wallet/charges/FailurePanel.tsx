/*
 * Shows a fixed notice that loading failed and runs the caller's `onRetry` when pressed.
 */
import {Retry} from '../../../design/notices/Retry'

export const FailurePanel = ({onRetry}: {onRetry: () => unknown}) => (
  <Retry
    picture="alert_error_transparent.svg"
    title="No fue posible mostrar la información"
    text="Vuelve a intentarlo más tarde"
    onPress={onRetry}
  />
)
