import {ButtonPair} from '@/design/ButtonPair'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'
import type {TransactionType} from '@/values/enumerations'

type Failure = {
  title: string
  message?: string
  /** Nobody knows whether it was carried out. */
  isUnclear?: boolean
  primaryLabel?: string
  secondaryLabel?: string
}

/** Money has not moved: tells why, and which of the ways on the person takes. */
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

/** The same with one way on, which only closes the page. */
export const showTransactionFailed = (message: string, primaryLabel: string, type: TransactionType) =>
  showOperationFailed({
    title: type === 'pay' ? 'Tu pago ha sido rechazado' : 'Algo salió mal 😲',
    message,
    primaryLabel,
  })
