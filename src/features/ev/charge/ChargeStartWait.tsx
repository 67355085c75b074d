import {StyleSheet, Text, View} from 'react-native'
import {BackGuard} from '@/design/overlays/BackGuard'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogTitle} from '@/design/overlays/dialogParts'
import {LoadingBoxAnimation} from '@/design/motion/LoadingBoxAnimation'
import {kitGreyText} from '@/design/palette'
import {bodyTextStyle14, boldTextStyle} from '@/design/text'

/** Shown until the charger confirms the start. The user can't close it. */
export const ChargeStartWait = () => (
  <DialogCard onClose={() => {}}>
    <BackGuard onBack={() => {}} />
    <View style={styles.content}>
      <LoadingBoxAnimation />
      <DialogTitle text="¡No cierres la App!" />
      <Text style={[boldTextStyle(kitGreyText), styles.centred]}>
        La conexión con el cargador podría tardar hasta 2 minutos.
      </Text>
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
        Recuerda conectar correctamente el cable de carga.
      </Text>
    </View>
  </DialogCard>
)

const styles = StyleSheet.create({
  content: {alignItems: 'center', rowGap: 12, padding: 24, paddingBottom: 40},
  centred: {textAlign: 'center'},
})
