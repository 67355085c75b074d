/*
 * Lists the stored payment methods, favourite first, and offers to star, remove or add them. One
 * editor holds the mode for the header button and all the rows, while a load on opening refreshes
 * the list. Stored methods are shown without waiting for that load; only when there are none does
 * its state decide what appears. Additions start from the sheet opened by `addCard`, or from the
 * options placed directly on the empty page, and both end in `enrol`.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Loaded} from '@/design/loading/Loaded'
import {Outdated} from '@/design/loading/Outdated'
import {useLoadable} from '@/design/loading/useLoadable'
import {
  kitBannerBlue,
  kitBlack,
  kitBlue,
  kitCardBorder,
  kitErrorRed,
  kitNavy,
  kitWhite,
  withOpacity,
} from '@/design/palette'
import {useContentName} from '@/design/pageContent'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import type {UrlType} from '@/values/enumerations'
import {addableKinds, additions} from '../enrolment/additions'
import {enrol} from '../enrolment/enrol'
import {MethodListEditor} from './MethodListEditor'
import {MethodRow} from './MethodRow'

/**
 * Both linking events carry the same details, read at the moment of logging.
 */
const logLinking = (name: string) =>
  firebaseGenericTag(name, {tipo_fidelidad: userDataState.loyaltyName, id_equipo: getDeviceId()})

/** The user's cards and accounts, with the favourite first. */
export const PaymentMethodsScreen = observer(function PaymentMethodsScreen() {
  // The initializer runs once per mount, so the mode and the mark survive renders and start afresh
  // when the screen is opened again.
  const [editor] = useState(() => new MethodListEditor())
  const loaded = useLoadable(fetchPaymentMethods)
  // With no methods `main` is undefined, which selects the empty page below. With A, B and C, A
  // becomes the main card and B and C go under "Otras tarjetas".
  const [main, ...others] = editor.methods
  // Stars, and the buttons of the rows, take each other's places.
  useContentName(`${editor.mode} ${main?.code}`)
  // Only entering edit mode is logged. From 'edit' and from 'delete' alike the toggle leads back
  // to 'select', so "Cancelar" also drops a pending removal.
  const toggle = () => {
    if (editor.mode === 'select') logLinking('metodo_pago_editar')
    editor.toggleEditMode()
  }
  // The tap is logged before the sheet opens, so it counts even if the user closes the sheet.
  // Closing gives no kind, and nothing is enrolled then.
  const addCard = async () => {
    logLinking('metodo_pago_vincular')
    const kind = await ask<UrlType>(answer => <AddCardSheet onPick={answer} />, 'sheet').answered
    if (kind) await enrol(kind)
  }
  // "Editar" appears only when at least one method can be removed; a list with just the wallet has
  // no such button. `canRemove` can be handed over bare because the editor binds its methods.
  return (
    <Screen
      title="Tarjetas"
      action={
        editor.methods.some(editor.canRemove) && (
          <Tap onPress={toggle} reach={10}>
            <Text style={subtitleTextStyle({color: editor.mode === 'select' ? kitBlue : kitErrorRed})}>
              {editor.mode === 'select' ? 'Editar' : 'Cancelar'}
            </Text>
          </Tap>
        )
      }
    >
      {main ? (
        <>
          <Outdated of={loaded} />
          <Heading size={18} color="#24328C">
            Tus tarjetas vinculadas
          </Heading>
          <Text style={[label(), styles.section]}>Tarjeta principal</Text>
          <MethodRow method={main} editor={editor} isMain />
          {others.length > 0 && <Text style={[label(), styles.section]}>Otras tarjetas</Text>}
          <View style={styles.list}>
            {others.map(method => (
              <MethodRow key={method.code} method={method} editor={editor} />
            ))}
          </View>
          <Tap onPress={addCard} reach={0} style={styles.add}>
            <Picture name="lib/assets/add_payment_method.png" width={32} height={32} />
            <Text style={[subtitleTextStyle({color: kitNavy}), styles.grows]}>Vincula nuevas tarjetas</Text>
            <Picture name="lib/assets/arrow_right.png" width={20} height={20} />
          </Tap>
          <Text style={note()}>Vincula una nueva tarjeta de Crédito, Débito o Cuenta Banco Estado</Text>
        </>
      ) : (
        <Loaded of={loaded} text="😕 Lo sentimos ha ocurrido un error obteniendo los métodos de pago">
          {() => <NoCards />}
        </Loaded>
      )}
    </Screen>
  )
})

/**
 * There is no sheet to close here, so a tapped option goes straight to `enrol`, without the log
 * entry that `addCard` makes.
 */
const NoCards = () => (
  <>
    <Heading size={18} color="#24328C">
      No tienes tarjetas vinculadas
    </Heading>
    <Text style={[note(), styles.explanation]}>
      Actualmente solo puedes pagar con Pago al Atendedor. Para usar el Pago con App deberás vincular una nueva tarjeta.
    </Text>
    <Text style={[label(), styles.section]}>Vincula una nueva tarjeta</Text>
    <AddMethodOptions onPick={enrol} />
  </>
)

/**
 * Closing calls `onPick` as well, which is why its kind is optional here but required in the
 * options.
 */
function AddCardSheet({onPick}: {onPick: (kind?: UrlType) => void}) {
  return (
    <Sheet onClose={onPick} background={kitBannerBlue} style={styles.sheet}>
      <SheetHeader title="Vincula una nueva tarjeta" />
      <AddMethodOptions onPick={onPick} ground={kitWhite} />
    </Sheet>
  )
}

/**
 * The background is a parameter because the sheet itself is `kitBannerBlue`: the default would
 * make the options melt into it, so the sheet passes white.
 */
const AddMethodOptions = ({onPick, ground = kitBannerBlue}: {onPick: (kind: UrlType) => unknown; ground?: string}) => (
  <View style={styles.list}>
    {addableKinds.map(kind => (
      <Tap key={kind} onPress={() => onPick(kind)} reach={0} style={[styles.option, {backgroundColor: ground}]}>
        <Text style={[subtitleTextStyle({color: kitNavy}), styles.grows]}>{additions[kind].shortName}</Text>
        <Picture name="lib/assets/arrow_right.png" width={20} height={20} />
      </Tap>
    ))}
  </View>
)

const label = () => mediumTextStyle(kitNavy)
const note = () => bodyTextStyle14(withOpacity(kitBlack, 0.6))

const styles = StyleSheet.create({
  section: {marginTop: 24, marginBottom: 10},
  list: {rowGap: 10},
  explanation: {marginTop: 8},
  add: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    marginTop: 24,
    marginBottom: 12,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: kitCardBorder,
  },
  grows: {flex: 1},
  sheet: {padding: 20, rowGap: 20},
  option: {minHeight: 60, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, borderRadius: 18},
})
