import {StyleSheet, Text, View} from 'react-native'
import {DialogImage, DialogTitle} from '@/design/overlays/dialogParts'
import {DialogCard} from '@/design/overlays/DialogCard'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitErrorRed, kitGreyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle14, subtitleTextStyle} from '@/design/text'
import {logEvView} from '../evEvents'
import {plan} from './AmbrelSubscriptionController'
import {planTitle} from './PlanProduct'

/** Offers to end the subscription. */
export async function manageSubscription() {
  logEvView('planEnd')
  const wantsToEnd = await ask<boolean>(
    answer => (
      <Sheet onClose={answer} style={styles.sheet}>
        <SheetHeader title={planTitle} />
        <OrvelButton label="Desactivar suscripción" style={red()} wide onPressed={() => answer(true)} />
      </Sheet>
    ),
    'sheet',
  ).answered
  if (wantsToEnd && (await askWhetherToEnd())) await plan().unsubscribe()
}

const endOfPlan = () =>
  plan().known?.planEnd ? `el ${plan().known?.planEnd}` : 'cuando termine el período que ya pagaste'

const red = () => OrvelButtonStyle.outlined.copyWith({enabledTextStyle: subtitleTextStyle({color: kitErrorRed})})

const askWhetherToEnd = () =>
  ask<boolean>(answer => (
    <DialogCard onClose={answer}>
      <View style={styles.dialog}>
        <DialogImage asset="lib/assets/state_rejected.png" />
        <DialogTitle text="¿Quieres desactivar tu suscripción?" />
        <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
          {`Al desactivar tu suscripción hoy, comenzarás a pagar tarifa normal ${endOfPlan()}.`}
        </Text>
        <View style={styles.buttons}>
          <OrvelButton label="Cancelar" style={OrvelButtonStyle.outlined} wide onPressed={() => answer(false)} />
          <OrvelButton label="Desactivar" style={red()} wide onPressed={() => answer(true)} />
        </View>
      </View>
    </DialogCard>
  )).answered

const styles = StyleSheet.create({
  centred: {textAlign: 'center'},
  sheet: {padding: 24, rowGap: 20},
  dialog: {alignItems: 'center', padding: 24, rowGap: 12},
  buttons: {alignSelf: 'stretch', marginTop: 16, rowGap: 12},
})
