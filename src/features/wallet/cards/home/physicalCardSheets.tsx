/*
 * Holds the two sheets of the physical card: tips on its use, and a warning before its data is
 * shown. The tips are opened without waiting for an answer. The warning waits for the user's
 * choice and then opens the digital card, shows the data or does nothing.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {openRoute} from '@/design/navigation'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {bodyTextStyle16} from '@/design/text'
import {logCardButton, logCardChoice, logNamedControl} from '../cardEvents'
import {cardHome} from '../CardHome'
import type {Card} from '../cardRecords'
import {openDigitalCard} from '../entries'
import {InfoSheet} from '../InfoSheet'

/** Tells the owner of a new physical card how to use it and how to get cash. */
export const showPhysicalCardTips = () =>
  void ask(
    close => (
      <InfoSheet
        picture="banner_info_tarjeta_fisica.svg"
        onClose={close}
        primary={{label: 'Ir a tarjeta física', onPress: () => close()}}
        secondary={{label: 'Descubre cómo retirar efectivo', onPress: () => openRoute('/orvelpay/efectivo/retiro')}}
      >
        <Heading size={22}>Usa tu tarjeta física sólo para compras presenciales.</Heading>
        <Tip
          icon="rounded_dollar_sign.svg"
          text={'Si necesitas efectivo, puedes realizar \nretiros en tiendas Tindra.'}
        />
        <Tip icon="rounded_close_icon.svg" text={'No válida para uso en cajeros \nautomáticos.'} />
      </InfoSheet>
    ),
    'sheet',
  )

/**
 * The text takes the remaining width, so it wraps beside the icon.
 */
const Tip = ({icon, text}: {icon: string; text: string}) => (
  <View style={styles.tip}>
    <Picture name={icon} width={28} height={28} />
    <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
  </View>
)

/** Recommends the digital card for online purchases before the data of the physical one are shown. */
export async function warnAboutOnlineUse(card: Card): Promise<void> {
  // Both events are sent before the question, so they count requests to see the data even if the
  // user then turns back.
  logCardChoice(card, 'Ver Datos')
  logCardButton('oPayTarFis_boton_verDatos')
  // 'digital' and 'show' are the only answers acted on. Closing the sheet without choosing a
  // button ends the flow with the data still hidden.
  const choice = await ask<'digital' | 'show'>(
    answer => (
      <InfoSheet
        picture="billetera_home_tarjeta_ver_datos_banner.svg"
        onClose={answer}
        primary={{label: 'Ir a tarjeta digital', onPress: () => answer('digital')}}
        secondary={{label: 'Ver de todos modos', onPress: () => answer('show')}}
      >
        <Heading size={22}>Usa esta tarjeta física sólo para compras presenciales</Heading>
        <Text style={bodyTextStyle16(kitGreyText)}>
          ¡Recuerda! Para compras online utiliza los datos de tu tarjeta digital Orvel Pay.
        </Text>
      </InfoSheet>
    ),
    'sheet',
  ).answered
  // After 'digital' the next line returns as well, because the choice is not 'show'; the physical
  // card's data is never requested on that path.
  if (choice === 'digital') await openDigitalCard({replaces: true})
  if (choice !== 'show') return
  logNamedControl('oPayTarDig_boton_verDatos')
  // Awaited so that this function's promise settles only after showData does. The screen's busy
  // guard receives that promise and so covers the sheet and the loading together.
  await cardHome().showData()
}

const styles = StyleSheet.create({
  tip: {flexDirection: 'row', alignItems: 'center', columnGap: 14},
  text: {flex: 1},
})
