/*
 * Asks where a shipment should go: to a private address or to a pickup point near a place the user
 * names. The shipment draft holds the kind of delivery and the typed values, so the two forms keep
 * no state of their own and changing the kind swaps one for the other. Places come from a separate
 * search, while the remaining address fields are typed here. Both ways lead through
 * openDestinationMap, which needs a place in the draft and locates a typed house number before it
 * opens the map.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {Badge} from '@/design/notices/Badge'
import {ChoiceField} from '@/design/fields/ChoiceField'
import {useIsKeyboardOpen} from '@/design/fields/useKeyboardHeight'
import {kitBlue, kitCardBorder, kitErrorRed, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {TextField} from '@/design/TextField'
import {bodyTextStyle14, boldTextStyle, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AmplitudService} from '@/platform/analytics'
import {tagCourierButton} from '../../courierEvents'
import {FormInfoNote, ShipmentStep} from '../form/ShipmentStep'
import {shipmentDraft} from '../ShipmentDraft'
import {useShippingView} from '../../shippingEvents'
import {askDestinationPlace} from '../../places/askDestinationPlace'
import {addressWords} from '@/values/inputChecks'
import {useFlow} from '@/session/useFlow'
import type {DestinationType} from '@/values/enumerations'
import {openDestinationMap} from './openDestinationMap'

/**
 * Names for analytics by kind of delivery: tag when the kind is tapped, next when the user
 * continues, name for the logged event. The keys must match the values of delivery, which is used
 * as the index.
 */
const reports = {
  address: {tag: 'dirParticular', next: 'contDipart', name: 'Dirección particular'},
  nimboPoint: {tag: 'puntoNimbo', next: 'contPuntosNimbo', name: 'Punto Nimbo Express'},
}

export const DestinationScreen = observer(function DestinationScreen() {
  useShippingView(280, 'dirDestino', 'Dirección destino')
  // The draft's methods are taken off it here and in both forms, so they have to work when called
  // without their object.
  const {delivery, hasDestinationText, chooseDelivery} = useFlow(shipmentDraft)
  // The continue button is hidden while the user types, which leaves its room to the fields above
  // the keyboard.
  const isTyping = useIsKeyboardOpen()
  // Returns the handler for one kind, so choose('address') during render changes nothing yet. A
  // tap on the kind that is already chosen is reported again, too.
  const choose = (kind: DestinationType) => () => {
    tagCourierButton(`nimExpEnv_boton_${reports[kind].tag}`, {isShipping: true})
    chooseDelivery(kind)
  }
  // Both reports go out before the map is requested, so they are sent even if locating the house
  // fails and the user stays here. The promise is returned so that the guard can tell when the
  // work has ended.
  const goOn = useBusyGuard(() => {
    tagCourierButton(`nimExpEnv_boton_${reports[delivery].next}`)
    AmplitudService.logEvent('confirmaDireccionDestinoNimbo', {punto_de_envio: reports[delivery].name})
    return openDestinationMap()
  })
  const title = mediumTextStyle(kitNavyText)
  return (
    <ShipmentStep
      step={2}
      title="Dirección de envío"
      question="¿Hacia dónde quieres enviar?"
      hasButton={!isTyping}
      onContinue={hasDestinationText ? goOn : undefined}
    >
      <ChoiceGroup label="¿Hacia dónde quieres enviar?" style={styles.kinds}>
        <Tap
          role="radio"
          checked={delivery === 'address'}
          onPress={choose('address')}
          reach={0}
          style={[styles.kind, delivery === 'address' && styles.chosen]}
        >
          <Picture name="nimbo_home.svg" size={28} />
          <Text style={[title, styles.text]}>Dirección particular</Text>
        </Tap>
        <Tap
          role="radio"
          checked={delivery === 'nimboPoint'}
          onPress={choose('nimboPoint')}
          reach={0}
          style={[styles.kind, delivery === 'nimboPoint' && styles.chosen]}
        >
          <Picture name="icon_nimbo_express.svg" size={28} />
          <View style={styles.text}>
            <View style={styles.point}>
              <Text style={title}>Punto</Text>
              <Badge text="24/7" color={kitBlue} />
            </View>
            <Text style={title}>Nimbo Express</Text>
          </View>
        </Tap>
      </ChoiceGroup>
      {delivery === 'address' ? <ParticularAddressForm /> : <PointReferenceForm />}
    </ShipmentStep>
  )
})

const Explained = ({title, text}: {title: string; text: string}) => (
  <View style={styles.heading}>
    <Heading size={16}>{title}</Heading>
    <Text style={bodyTextStyle14(kitGreyText)}>{text}</Text>
  </View>
)

/**
 * The street can't be typed: its field opens the search, and the place found there fills the
 * address. Number, unit and reference are edited one at a time, each handler passing just its own
 * field to editAddress. Every field shows the value in the draft, so what was entered is still
 * there after switching to a point and back, as long as the draft keeps it.
 */
const ParticularAddressForm = observer(function ParticularAddressForm() {
  const {address, editAddress, setAddress} = useFlow(shipmentDraft)
  // A known number locks its field. A number that is not known stays editable and is looked up by
  // locateHouse when the user continues, which may move the address away from the place found for
  // its street.
  const {street, number, isNumberKnown, unit, reference} = address
  // Leaving the search without a place keeps the address as it was, typed fields included.
  const search = async () => {
    const place = await askDestinationPlace('address')
    if (place) setAddress(place)
  }
  const hint = captionTextStyle12(kitGreyText)
  return (
    <>
      <Explained title="Dirección de destino" text="Ingresa la dirección completa (calle, número y comuna)." />
      <ChoiceField label="Dirección" value={street} onPress={search} />
      <View style={styles.columns}>
        <View style={styles.column}>
          <TextField
            label="Número"
            value={number}
            onChange={typed => editAddress({number: typed})}
            maxLength={20}
            allowed={/\d/}
            keyboard="numeric"
            submitKey="next"
            autoComplete="off"
            disabled={isNumberKnown}
          />
          <Text style={hint}>
            {'Campo obligatorio '}
            <Text style={{color: kitErrorRed}}>*</Text>
          </Text>
        </View>
        <View style={styles.column}>
          <TextField
            label="Dpto / oficina / casa"
            value={unit}
            onChange={typed => editAddress({unit: typed})}
            maxLength={20}
            allowed={addressWords}
            capitalize="sentences"
            submitKey="next"
            autoComplete="off"
          />
          <Text style={hint}>Ejemplo: Depto 1202</Text>
        </View>
      </View>
      <View style={styles.field}>
        <TextField
          label="Referencia de ayuda"
          value={reference}
          onChange={typed => editAddress({reference: typed})}
          maxLength={80}
          allowed={addressWords}
          capitalize="sentences"
          submitKey="done"
          autoComplete="off"
        />
        <Text style={hint}>Ejemplo: Casa blanca en la esquina</Text>
      </View>
    </>
  )
})

/**
 * Collects a landmark instead of an exact address: it is just the centre around which the map
 * looks for points, and the user picks the actual destination there.
 */
const PointReferenceForm = observer(function PointReferenceForm() {
  const {landmark, setLandmark} = useFlow(shipmentDraft)
  // A found place leads straight to the map, without the continue button and therefore without the
  // reports of goOn. The landmark must be stored first, because openDestinationMap returns without
  // doing anything when the draft has no place. If the search is left without a result, the
  // earlier landmark stays and no map opens.
  const search = async () => {
    const place = await askDestinationPlace('nimboPoint')
    if (!place) return
    setLandmark(place.description, place)
    await openDestinationMap()
  }
  return (
    <>
      <Explained
        title="Dirección o referencia"
        text="Ingresa una dirección o lugar de referencia lo más cercano al Punto Nimbo que buscas."
      />
      <ChoiceField label="Dirección o referencia" value={landmark} onPress={search} />
      <FormInfoNote text="Los envíos a Punto Nimbo Express no admiten la opción de envío por pagar." />
      <View style={styles.network}>
        <Picture name="orvel_tindra_nimboexpress_icon.png" height={32} />
        <Text style={[mediumTextStyle(kitNavyText), styles.centred]}>
          Más de 2.700 puntos a los largo de todo Chile
        </Text>
        <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
          {'Estaciones Orvel están '}
          <Text style={boldTextStyle(kitGreyText)}>abiertas las 24 horas</Text>
        </Text>
      </View>
    </>
  )
})

/**
 * The chosen style replaces just the border colour, so it has to come after kind in the style
 * array; the border width is the same in both states, and the cards don't shift when the choice
 * changes. The automatic top margin of network pushes that block to the bottom when the form
 * leaves free space.
 */
const styles = StyleSheet.create({
  kinds: {flexDirection: 'row', columnGap: 6},
  kind: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    padding: 12,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: kitCardBorder,
    backgroundColor: kitWhite,
  },
  chosen: {borderColor: kitBlue},
  text: {flex: 1},
  point: {flexDirection: 'row', alignItems: 'center', columnGap: 6},
  heading: {rowGap: 4},
  columns: {flexDirection: 'row', columnGap: 16},
  column: {flex: 1, rowGap: 4},
  field: {rowGap: 4},
  network: {alignItems: 'center', rowGap: 6, marginTop: 'auto', paddingTop: 24},
  centred: {textAlign: 'center'},
})
