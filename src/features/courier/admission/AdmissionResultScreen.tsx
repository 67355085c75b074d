/*
 * Shows how an admission ended, from the two parcel lists in the route's params. Whether one or
 * both lists are filled decides the picture, the section titles and the offers of help. The back
 * handler is empty, so the person leaves through the home button, or goes to WhatsApp when parcels
 * were refused.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {InlineLink} from '@/design/controls/InlineLink'
import type {Routes} from '@/design/navigation'
import {Notice} from '@/design/notices/Notice'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {openWhatsAppHelp} from '../courierPages'
import {returnToCourierHome} from '../shipping/returnToCourierHome'
import type {ScannedOrder} from './admissionApi'
import {admissionHeading} from './admissionHeading'
import {CartOrderTile} from './CartOrderTile'

type Result = Routes['/nimbo/admision/resultado']

/** Shows which parcels were admitted and which were not. */
export function AdmissionResultScreen({route: {params}}: {route: {params: Result}}) {
  const {admitted, notAdmitted} = params
  // With 2 admitted and 1 refused, both sections appear and need titles to tell them apart. With
  // just one kind, the heading already says which it is, and the titles stay empty.
  const isMixed = admitted.length > 0 && notAdmitted.length > 0
  // Needs at least one refused parcel, so two empty lists set neither flag.
  const isRefused = !admitted.length && notAdmitted.length > 0
  const grey = bodyTextStyle14(kitGreyText)
  // On a full refusal the WhatsApp button joins below and takes the default style, while the home
  // button changes to the outlined one. A mixed result has no such button and gets its link inside
  // the notice instead.
  return (
    <Screen
      hasBack={false}
      onBack={() => {}}
      bottom={
        <View style={styles.buttons}>
          <OrvelButton
            label="Volver al inicio"
            wide
            style={isRefused ? OrvelButtonStyle.outlined : undefined}
            onPressed={returnToCourierHome}
          />
          {isRefused && <OrvelButton label="Ir a WhatsApp" wide onPressed={openWhatsAppHelp} />}
        </View>
      }
      contentStyle={styles.page}
    >
      <Picture name={isRefused ? 'error_phone_hand.svg' : 'nimbo_deliver_package.svg'} height={160} />
      <Heading size={24} style={styles.centred}>
        {admissionHeading(params)}
      </Heading>
      {isMixed && <Text style={[grey, styles.centred]}>Deposita en el buzón sólo las OS que fueron admitidas.</Text>}
      {isRefused && (
        <Text style={[grey, styles.centred]}>
          {'Contáctanos al '}
          <Text style={mediumTextStyle(kitGreyText)}>WhatsApp de Nimbo Express</Text>
          {' para recibir asistencia.'}
        </Text>
      )}
      <Section orders={admitted} title={isMixed ? 'Admitidas' : ''} icon="icon_success.svg">
        <View style={styles.note}>
          <Picture name="info_circle.svg" size={16} />
          <Text style={[captionTextStyle12(kitGreyText), styles.text]}>
            Puedes hacer seguimiento de tus envíos ingresando la orden en el inicio
          </Text>
        </View>
      </Section>
      <Section orders={notAdmitted} title={isMixed ? 'No admitidas' : ''} icon="icon_error.svg">
        {isMixed && <CourierWhatsAppNotice />}
      </Section>
    </Screen>
  )
}

type SectionProps = {orders: ScannedOrder[]; title: string; icon: string; children: ReactNode}

/**
 * An empty list gives `false`, which React draws as nothing, and the children disappear with it.
 * That is why the tracking hint needs no condition of its own. The notice among the refused
 * parcels does have one, since a full refusal already shows the same advice under the heading.
 */
const Section = ({orders, title, icon, children}: SectionProps) =>
  orders.length > 0 && (
    <View style={styles.section}>
      {!!title && <Text style={bodyTextStyle14(kitNavyText)}>{title}</Text>}
      {orders.map(order => (
        <CartOrderTile key={order.orderId} order={order} end={<Picture name={icon} size={24} />} />
      ))}
      {children}
    </View>
  )

const CourierWhatsAppNotice = () => (
  <Notice kind="error">
    {'Contáctanos al '}
    <InlineLink text="WhatsApp de Nimbo Express" onPress={openWhatsAppHelp} />
    {' para recibir asistencia.'}
  </Notice>
)

/**
 * `page` centres its children, so `section` has to stretch itself or its tiles would shrink to
 * their content. `text` takes the remaining width so that the hint wraps beside its icon.
 */
const styles = StyleSheet.create({
  page: {alignItems: 'center', rowGap: 16, paddingTop: 24},
  centred: {textAlign: 'center'},
  buttons: {rowGap: 12},
  section: {alignSelf: 'stretch', rowGap: 8},
  note: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  text: {flex: 1},
})
