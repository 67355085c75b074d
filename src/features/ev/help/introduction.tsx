import {StyleSheet, Text, View} from 'react-native'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogCloseButton, DialogTitle} from '@/design/overlays/dialogParts'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'
import {bodyTextStyle16, mediumTextStyle} from '@/design/text'
import {logEvView} from '../evEvents'

const lines = [
  ['ambrel_charger.svg', 'Busca un punto de carga y revisa su disponibilidad'],
  ['fast_time.svg', 'Conoce las tarifas y horarios'],
  ['ambrel.svg', 'Carga tu vehículo'],
] as const

/** Asks whether the user drives an electric car, and explains charging. Shown with the map's chargers once. */
export async function introduceCharging() {
  const drivesElectric = await ask<boolean>(answer => (
    <DialogCard onClose={answer}>
      <View style={styles.dialog}>
        <DialogCloseButton />
        <Picture name="ambrel.svg" width={48} height={48} />
        <DialogTitle text="¿Utilizas auto eléctrico?" />
        <Text style={[mediumTextStyle(kitGreyText), styles.centred]}>
          Esto es para entregarte más información sobre Orvel Ambrel, como recargar tu vehículo y los beneficios que
          tiene.
        </Text>
        <View style={styles.buttons}>
          <OrvelButton label="No" style={OrvelButtonStyle.outlined} wide onPressed={() => answer(false)} />
          <OrvelButton label="Si" wide onPressed={() => answer(true)} />
        </View>
      </View>
    </DialogCard>
  )).answered
  if (!drivesElectric) return
  logEvView('introduction')
  const {close, answered} = ask(
    () => (
      <PicturePage
        stays
        picture="onboarding_ambrel.svg"
        title="¡Te presentamos Orvel Ambrel!"
        titleSize={32}
        bottom={<OrvelButton label="Finalizar" wide onPressed={() => close()} />}
      >
        <View style={styles.lines}>
          {lines.map(([icon, text]) => (
            <View key={icon} style={styles.line}>
              <Picture name={icon} width={24} height={24} />
              <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
            </View>
          ))}
        </View>
      </PicturePage>
    ),
    'page',
  )
  await answered
}

const styles = StyleSheet.create({
  dialog: {alignItems: 'center', padding: 24, rowGap: 12},
  centred: {textAlign: 'center'},
  buttons: {alignSelf: 'stretch', marginTop: 16, rowGap: 12},
  lines: {alignSelf: 'stretch', rowGap: 16, marginTop: 24},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 24, minHeight: 40},
  text: {flex: 1},
})
