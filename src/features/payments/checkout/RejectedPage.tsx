import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Notice} from '@/design/notices/Notice'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {useContentName} from '@/design/pageContent'
import {PicturePage} from '@/design/PicturePage'
import {useBusyGuard} from '@/design/useBusyGuard'
import {leaveService} from '@/session/home'

type RejectedPageProps = {
  /** The back end's reason; often empty. */
  reason: string
  /** Tells the user what to do when another card would not help. */
  wayOut?: string | false
  /** `undefined` disables the button. */
  onRetry: (() => Promise<unknown>) | undefined
  /** The payment method, with a link to change it. */
  children: ReactNode
}

/** Shown after a refused payment. The user can try again or change the method. */
export function RejectedPage({reason, wayOut, onRetry, children}: RejectedPageProps) {
  useContentName('rejected')
  const retry = useBusyGuard(async () => onRetry?.())
  return (
    <PicturePage
      stays
      picture="holding_card.svg"
      title="No fue posible realizar el pago"
      text={wayOut || 'Puedes reintentarlo o cambiar tu método de pago'}
      bottom={
        <>
          <OrvelButton label="Salir" wide style={OrvelButtonStyle.outlined} onPressed={leaveService} />
          {!wayOut && <OrvelButton label="Reintentar pago" wide onPressed={onRetry && retry} />}
        </>
      }
    >
      <View style={styles.content}>
        {!!reason && <Notice kind="error">{reason}</Notice>}
        {!wayOut && children}
      </View>
    </PicturePage>
  )
}

const styles = StyleSheet.create({content: {alignSelf: 'stretch', marginTop: 24, rowGap: 16}})
