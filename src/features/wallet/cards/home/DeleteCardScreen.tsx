/*
 * Explains that a card is deleted by phone and offers to place the call. The route's kind selects
 * the wording, the buttons and the event name; the screen neither loads nor changes the card
 * itself.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavyText, kitSurfaceBlue} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, subtitleTextStyle, titleTextStyle16} from '@/design/text'
import {AppConfig} from '@/network/endpoints'
import {callSupport} from '@/network/support'
import {logCardButton} from '../cardEvents'
import type {CardKind} from '../cardRecords'

/** Tells the user to call: cards can only be deleted by phone. */
export function DeleteCardScreen({route: {params}}: {route: {params: {kind: CardKind}}}) {
  // Any value other than 'F' gets the digital wording, so a new card kind would need its own case
  // here.
  const isOfPlastic = params.kind === 'F'
  // Used for display only: callSupport takes no number from this screen.
  const phone = AppConfig.supportPhone.shown
  // The tap is logged before the call starts, so the event counts intentions to call, not
  // completed calls.
  const call = () => {
    logCardButton(`${isOfPlastic ? 'oPayTarFisEli' : 'oPayTarDigEli'}_boton_llamar`)
    return callSupport()
  }
  // The phone number appears once in either version: in the paragraph for a physical card, where
  // the button says only 'Llamar ahora', and on the button for a digital one. Only the physical
  // version has a button for going back.
  return (
    <Screen
      background={kitSurfaceBlue}
      bottom={
        <View style={styles.buttons}>
          {isOfPlastic && (
            <OrvelButton
              label="Volver a tarjeta física"
              wide
              style={OrvelButtonStyle.outlined}
              onPressed={closeRoute}
            />
          )}
          <OrvelButton label={isOfPlastic ? 'Llamar ahora' : `Llamar ${phone}`} wide onPressed={call} />
        </View>
      }
      contentStyle={styles.content}
    >
      <Heading size={24} style={styles.text}>
        {isOfPlastic ? '¿Quieres eliminar tu tarjeta física?' : '¿Quieres eliminar tu tarjeta?'}
      </Heading>
      <Text style={[subtitleTextStyle({color: kitNavyText}), styles.text, styles.lead]}>
        {`Para eliminar tu tarjeta, llama a nuestro Contact Center ${isOfPlastic ? `al ${phone} ` : ''}📞`}
      </Text>
      <Point text="Tu cuenta Orvel Pay seguirá activa, podrás seguir usándola 😉." />
      {isOfPlastic ? (
        <>
          <Point text="La eliminación " strong="es definitiva." />
          <Point text="Ten en cuenta que para volver a comprarla debes ir a un Tindra o Lumba." />
        </>
      ) : (
        <>
          <Point text="Puedes pedir una nueva tarjeta Orvel Pay Mastercard en la app." />
          <Point text="Asegúrate de registrar una nueva tarjeta para pagar tus servicios digitales." />
        </>
      )}
    </Screen>
  )
}

/**
 * The strong part is nested in the same Text, so it continues the sentence and wraps with it.
 * Nothing is inserted between the two, which is why 'La eliminación ' ends with a space.
 */
const Point = ({text, strong}: {text: string; strong?: string}) => (
  <View style={styles.point}>
    <Text style={bodyTextStyle16(kitGreyText)}> • </Text>
    <Text style={[bodyTextStyle16(kitGreyText), styles.line]}>
      {text}
      {!!strong && <Text style={titleTextStyle16(kitGreyText)}>{strong}</Text>}
    </Text>
  </View>
)

/**
 * `line` takes the width left beside the bullet, so long points wrap under their own text instead
 * of running past the row's edge.
 */
const styles = StyleSheet.create({
  content: {paddingTop: 24, rowGap: 8},
  text: {textAlign: 'center'},
  lead: {marginTop: 24, marginBottom: 8},
  point: {flexDirection: 'row'},
  line: {flex: 1},
  buttons: {rowGap: 12},
})
