import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CheckBox} from '@/design/controls/CheckBox'
import {closeRoute, isOpen, openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12} from '@/design/text'
import {TextField} from '@/design/TextField'
import {useBusyGuard} from '@/design/useBusyGuard'
import {returnToZezHome, transitCards} from '../TransitCardStore'
import {flowOf, tagZez} from '../zezEvents'
import {ZezScreen} from '../ZezScreen'
import {AliasField} from './cardOptions'
import {registerCard} from './registerCard'
import {scanCardNumber} from './scanCardNumber'

/** Asks for a card's number, which can be typed or scanned. */
export const ZezRegistrationScreen = observer(function ZezRegistrationScreen({
  route,
}: {
  route: {params: {isAutomatic: boolean}}
}) {
  const {isAutomatic} = route.params
  const {newCard, describeNewCard} = transitCards()
  const {number, alias} = newCard
  const [isKept, setIsKept] = useState(true)
  const register = useBusyGuard(() => registerCard({number, alias: alias || 'Nueva zez!', isKept, isAutomatic}))

  const goBack = () => {
    tagZez('Registro_Tarjeta_Volver', {Flujo: flowOf(isAutomatic)})
    // Returns to a top-up that the user has begun.
    if (isOpen('/zez/monto')) closeRoute()
    else returnToZezHome()
  }
  const scan = async () => describeNewCard({number: (await scanCardNumber()) ?? number})
  const toggleKept = () => {
    tagZez('Registro_Tarjeta_Checkbox', {checkbox: String(!isKept)})
    setIsKept(!isKept)
  }
  const openTerms = () => {
    tagZez('Registro_Tarjeta_TyC')
    openRoute('/zez/textos', {terms: 'tyc_spot'})
  }

  return (
    <ZezScreen
      title={isAutomatic ? 'Programar recarga' : 'Carga tu zez!'}
      onControl={goBack}
      bottom={<OrvelButton label="Continuar" wide onPressed={number ? register : undefined} />}
      contentStyle={styles.page}
    >
      <View style={styles.picture}>
        <Picture name="card_zez_vector.png" width={180} height={144} />
      </View>
      <Heading size={20} style={styles.title}>
        Ingresa la información de la tarjeta zez!
      </Heading>
      <View>
        <TextField
          label="Nº tarjeta zez!"
          value={number}
          onChange={typed => describeNewCard({number: typed})}
          keyboard="numeric"
          maxLength={10}
          submitKey="done"
          trailing={
            <Tap onPress={scan} label="Escanear tarjeta" reach={8}>
              <Picture name="barcode_scanner.png" width={24} height={24} />
            </Tap>
          }
        />
        <Text style={[captionTextStyle12(kitGreyText), styles.note]}>
          {'Asegúrate de que  el número de tu zez! sea el correcto'}
        </Text>
      </View>
      <AliasField label="Alias (opcional)" value={alias} onChange={typed => describeNewCard({alias: typed})} />
      {!isAutomatic && (
        <View style={styles.row}>
          <CheckBox checked={isKept} onToggle={toggleKept} label={keepLabel} />
          <Text style={[bodyTextStyle14(kitGreyText), styles.label]}>{keepLabel}</Text>
        </View>
      )}
      <Tap onPress={openTerms} reach={0}>
        <Text style={bodyTextStyle14(kitGreyText)}>
          Al continuar estarás aceptando nuestros <Text style={{color: kitBlue}}>términos y condiciones</Text>
        </Text>
      </Tap>
    </ZezScreen>
  )
})

const keepLabel = 'Guardar tarjeta zez! para futuras cargas'

const styles = StyleSheet.create({
  page: {rowGap: 16},
  picture: {alignItems: 'center'},
  title: {textAlign: 'center'},
  note: {marginTop: 4, marginHorizontal: 16},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  label: {flex: 1},
})
