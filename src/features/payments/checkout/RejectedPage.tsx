import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Notice} from '@/design/notices/Notice'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {PicturePage} from '@/design/PicturePage'
import {useBusyGuard} from '@/design/useBusyGuard'
import {leaveService} from '@/session/home'

type RejectedPageProps = {
  /** What the back end says; often nothing. */
  reason: string
  /** What to do where no other card can help either. */
  wayOut?: string | false
  /** Off without it. */
  onRetry: (() => Promise<unknown>) | undefined
  /** With what it is paid, and the way to something else. */
  children: ReactNode
}

/** Nothing was paid: the same sale may be paid in another way. */
export function RejectedPage({reason, wayOut, onRetry, children}: RejectedPageProps) {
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
