import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogCloseButton, DialogTitle} from '@/design/overlays/dialogParts'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {pesos} from '@/values/thousands'
import {tellProblem} from '../evApi'
import type {AmbrelController} from './AmbrelController'
import {totalUnknown, type DebtOrigin} from './ChargePayment'

/** Lets the user pay the debt for an earlier charge. */
export async function settlePendingPayment({charge, payPendingCharge}: AmbrelController, origin: DebtOrigin) {
  const {session} = charge
  if (!session) return
  const {total, createdAt} = session
  // The user has to see the price before paying it.
  if (total === undefined) return tellProblem(totalUnknown)
  if (origin === 'charger' && !(await askWhetherToSettle())) return
  const amount = pesos(total)
  const {answered} = ask<boolean>(
    answer => (
      <Sheet onClose={answer} radius={24} style={styles.sheet}>
        <View style={styles.close}>
          <SheetHeader />
        </View>
        <Picture name="pago_pendiente.svg" width={180} height={140} />
        <Text style={subtitleTextStyle({color: kitGreyText})}>Tienes un pago pendiente de</Text>
        <Heading size={24}>{amount}</Heading>
        <Text style={[subtitleTextStyle({color: kitGreyText}), styles.centred]}>
          {createdAt ? `El ${createdAt} se` : 'Se'} generó un pago pendiente tras la carga de tu auto eléctrico en Orvel
          Ambrel.
        </Text>
        <OrvelButton label={`Pagar ${amount}`} wide onPressed={() => answer(true)} />
      </Sheet>
    ),
    'sheet',
  )
  if (await answered) await payPendingCharge(origin)
}

const askWhetherToSettle = () =>
  ask<boolean>(answer => (
    <DialogCard onClose={answer}>
      <View style={styles.dialog}>
        <DialogCloseButton />
        <DialogTitle text="Pago pendiente" />
        <Text style={[mediumTextStyle(kitGreyText), styles.centred]}>
          {'Regulariza el pago para poder\n cargar tu auto'}
        </Text>
        <View style={styles.buttons}>
          <OrvelButton label="Salir" style={OrvelButtonStyle.outlined} wide onPressed={() => answer(false)} />
          <OrvelButton label="Regularizar pago" wide onPressed={() => answer(true)} />
        </View>
      </View>
    </DialogCard>
  )).answered

const styles = StyleSheet.create({
  sheet: {alignItems: 'center', padding: 24, rowGap: 12},
  close: {position: 'absolute', top: 16, right: 16},
  centred: {textAlign: 'center'},
  dialog: {padding: 24, rowGap: 8},
  buttons: {marginTop: 24, rowGap: 12},
})
