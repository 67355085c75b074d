import {StyleSheet, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {PicturePage} from '@/design/PicturePage'
import {EvPaymentMethod, type MethodPanelProps} from './parts'

type PaymentRefusedPageProps = Pick<MethodPanelProps, 'method' | 'onChoose' | 'isForPlan'> & {
  leaveLabel: string
  onLeave: () => unknown
  /** `null` disables the button. */
  onRetry: (() => unknown) | null
}

export const PaymentRefusedPage = ({leaveLabel, onLeave, onRetry, ...panel}: PaymentRefusedPageProps) => (
  <PicturePage
    stays
    picture="holding_card.svg"
    title="No fue posible realizar el pago"
    text="Puedes reintentarlo o cambiar tu método de pago"
    bottom={
      <>
        <OrvelButton label={leaveLabel} style={OrvelButtonStyle.outlined} wide onPressed={onLeave} />
        <OrvelButton label="Reintentar Pago" wide onPressed={onRetry} />
      </>
    }
  >
    <View style={styles.method}>
      <EvPaymentMethod {...panel} title="" />
    </View>
  </PicturePage>
)

const styles = StyleSheet.create({method: {alignSelf: 'stretch', marginTop: 24}})
