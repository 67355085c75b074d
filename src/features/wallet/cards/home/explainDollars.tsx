/*
 * Opens a sheet that answers two questions about the dollar value shown in the wallet, after
 * logging that the user asked. The events depend on the kind of card; the text is the same for
 * both.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitCardBorder, kitGreyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle14} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {logCardChoice} from '../cardEvents'
import {isPhysical, type Card} from '../cardRecords'

/**
 * Each entry is a question followed by its answer. The question also serves as the React key, so
 * no two may be equal.
 */
const answers = [
  [
    '¿Por qué el valor del dólar es referencial?',
    'Porque cuando realizas compras internacionales, puede haber pequeñas variaciones en el tipo de cambio, el cual al transformarlo a pesos chilenos puede variar el monto total cobrado. Por esta razón, te recomendamos cargar un poco más de plata que la referencia de la app y así asegurar que cuentes con el saldo suficiente para que tus compras resulten exitosas.',
  ],
  [
    '¿Por qué este tipo de cambio?',
    'Este tipo de cambio es definido por Orvel Pay para tus compras internacionales y toma como referencia variaciones diarias que tiene el dólar. A su vez depende del tipo de cambio enviado por Mastercard el día que realices la compra.',
  ],
]

/** Explains why the balance in dollars is only an estimate. */
export function explainDollars(card: Card): Promise<void> {
  logCardChoice(card, 'Equivalencia Dolares')
  // The choice above is logged for both kinds. A physical card adds two events, one for the button
  // and one for the sheet, both sent before the sheet opens.
  if (isPhysical(card)) {
    // The parameter name componenteUi_nombre is also the key sent to analytics, so it cannot be
    // renamed freely.
    const log = (event: string, componenteUi_nombre: string, id: number) =>
      firebaseGenericTag(event, {componenteUi_nombre, funnel_nombre: 'oPayTarFis', id})
    log('boton_clic', 'oPayTaFis_boton_equivalenciaDolares', 28)
    log('modal_informacion_ver', 'oPayTarFis_modalInformacion_equivalenciaDolares', 47)
  }
  // The caller gets the promise of the sheet's answer, so it can wait for the user to finish
  // reading.
  return ask(close => <DollarEquivalenceSheet onClose={close} />, 'sheet').answered
}

const DollarEquivalenceSheet = ({onClose}: {onClose: () => void}) => (
  <Sheet onClose={onClose} radius={24} style={styles.sheet}>
    <SheetHeader title="Saldo equivalente en dólares" />
    {answers.map(([question, answer]) => (
      <View key={question} style={styles.answer}>
        <Heading size={14}>{question}</Heading>
        <Text style={bodyTextStyle14(kitGreyText)}>{answer}</Text>
      </View>
    ))}
  </Sheet>
)

/**
 * Every answer draws its own top border, so the first one is also separated from the header.
 */
const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 16},
  answer: {paddingTop: 16, rowGap: 8, borderTopWidth: 1, borderColor: kitCardBorder},
})
