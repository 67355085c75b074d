import {ButtonPair} from '@/design/ButtonPair'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'
import type {TransactionType} from '@/values/enumerations'

type Failure = {
  title: string
  message?: string
  /** The result of the operation is unknown. */
  isUnclear?: boolean
  primaryLabel?: string
  secondaryLabel?: string
}

/** Tells the user why an operation has failed. Returns the button that they tap. */
export function showOperationFailed({title, message = '', isUnclear, primaryLabel, secondaryLabel}: Failure) {
  return ask<'primary' | 'secondary'>(
    answer => (
      <PicturePage
        stays={!!primaryLabel}
        picture={isUnclear ? 'time_quarter.png' : 'state_rejected.svg'}
        title={title}
        text={message}
        bottom={
          primaryLabel && (
            <ButtonPair
              main={primaryLabel}
              onMain={() => answer('primary')}
              other={secondaryLabel}
              onOther={() => answer('secondary')}
            />
          )
        }
      />
    ),
    'page',
  ).answered
}

/** Says that a transaction has failed. The only button closes the page. */
export const showTransactionFailed = (message: string, primaryLabel: string, type: TransactionType) =>
  showOperationFailed({
    title: type === 'pay' ? 'Tu pago ha sido rechazado' : 'Algo salió mal 😲',
    message,
    primaryLabel,
  })
