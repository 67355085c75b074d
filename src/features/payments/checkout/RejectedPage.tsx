import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {PicturePage} from '../../../design/PicturePage'
import {useBusyGuard} from '../../../design/useBusyGuard'
import {leaveService} from '../../../session/home'

type RejectedPageProps = {
  /** Off without it. */
  onRetry: (() => Promise<unknown>) | undefined
  /** With what it is paid, and the way to something else. */
  children: ReactNode
}

/** Nothing was paid: the same sale may be paid in another way. */
export function RejectedPage({onRetry, children}: RejectedPageProps) {
  const retry = useBusyGuard(async () => onRetry?.())
  return (
    <PicturePage
      stays
      picture="holding_card.svg"
      title="No fue posible realizar el pago"
      text="Puedes reintentarlo o cambiar tu método de pago"
      bottom={
        <>
          <OrvelButton label="Salir" wide style={OrvelButtonStyle.outlined} onPressed={leaveService} />
          <OrvelButton label="Reintentar pago" wide onPressed={onRetry && retry} />
        </>
      }
    >
      <View style={styles.method}>{children}</View>
    </PicturePage>
  )
}

const styles = StyleSheet.create({method: {alignSelf: 'stretch', marginTop: 24}})
