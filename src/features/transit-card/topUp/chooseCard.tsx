/*
 * Asks which saved card to use in a sheet and acts on the answer. Taps on a card, on the tile for
 * a new one or on the sheet's close all go through `answer`, which settles the awaited question,
 * so navigation and the change to the store happen after the `await` and not in the tap handlers.
 */
import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '@/design/navigation'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {AddPaymentMethodTile} from '@/features/payments'
import {transitCards} from '../TransitCardStore'
import type {ZezCard} from '../zezRecords'

/** Lets the user choose another card. Returns `undefined` when they want to add one, which opens its own page. */
export async function chooseCard(isAutomatic: boolean): Promise<ZezCard | undefined> {
  const {cards, select} = transitCards()
  // The string 'new' stands beside the card records as an answer, so that adding a card differs
  // from an empty answer, which selects nothing.
  const choice = await ask<ZezCard | 'new'>(
    answer => (
      <Sheet onClose={answer} style={styles.sheet}>
        <SheetHeader title="Selecciona una tarjeta" />
        {cards.map(card => (
          <Tap key={card.tarjetaId} onPress={() => answer(card)} reach={0} style={styles.row}>
            <Picture name="zez_logo.png" width={44} height={44} />
            <View style={styles.texts}>
              <Text style={subtitleTextStyle({color: kitNavyText})}>{card.alias}</Text>
              <Text style={captionTextStyle12(kitGreyText)}>{`Nº${card.tarjetaId}`}</Text>
            </View>
            <Picture name="chevron_right" width={20} height={20} />
          </Tap>
        ))}
        <AddPaymentMethodTile label="Agregar nueva tarjeta" onPress={() => answer('new')} />
      </Sheet>
    ),
    'sheet',
  ).answered
  if (choice === 'new') {
    openRoute('/zez/agregar-tarjeta', {isAutomatic})
    return undefined
  }
  // Selects the card on the home, too.
  if (choice) select(choice)
  // An empty answer is returned as `undefined`, just as after 'new', so a caller can't tell the
  // two apart and should simply stop.
  return choice
}

const styles = StyleSheet.create({
  sheet: {rowGap: 12, padding: 24},
  row: {minHeight: 56, flexDirection: 'row', alignItems: 'center', columnGap: 12},
  texts: {flex: 1, rowGap: 2},
})
