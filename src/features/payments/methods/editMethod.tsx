/*
 * Asks in a sheet what to do with one method and carries out the answer. The sheet offers only
 * what applies to the method, and its answer arrives as 'favour', 'remove' or, when it is closed,
 * undefined. Removals are logged twice, once when requested and once when done; a change of
 * favourite is not logged here.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitCardBorder, kitErrorRed, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {subtitleTextStyle} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {isFavouritePaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {isCard, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {deletePaymentMethod, setFavouritePaymentMethod} from './paymentMethodChanges'

/** Offers to make a method the favourite, or to remove it. */
export async function editMethod(method: PaymentMethod): Promise<void> {
  const choice = await ask<'favour' | 'remove'>(answer => <OptionsSheet method={method} onPick={answer} />, 'sheet')
    .answered
  if (choice === 'favour') await setFavouritePaymentMethod(method)
  // Ends both the favourite's path and a closed sheet; everything below concerns removal only.
  if (choice !== 'remove') return
  const funnel = {funnel: 'Metodos de Pago'}
  AmplitudService.logEvent('eliminarTarjeta', funnel)
  // `deletePaymentMethod` resolves to false when the removal could not be confirmed, so the second
  // event stands for cards that are really gone.
  if (!(await deletePaymentMethod(method))) return
  AmplitudService.logEvent('respuestaeliminarTarjeta', {...funnel, tarjeta_tipo: method.kind})
}

export const OptionsButton = ({method, onPress}: {method: PaymentMethod; onPress: () => unknown}) => (
  <Tap onPress={onPress} label={`Editar ${method.name} ${method.lastDigits}`} reach={12}>
    <Picture name="icon_options.svg" width={24} height={24} />
  </Tap>
)

type OptionsSheetProps = {method: PaymentMethod; onPick: (choice?: 'favour' | 'remove') => void}

/**
 * A card that is not the favourite gets both options with a line between them. A favourite card
 * gets only the removal, and a method that is not a card at most the star. The line therefore
 * needs both conditions, or it would stand beside a single option.
 */
const OptionsSheet = ({method, onPick}: OptionsSheetProps) => (
  <Sheet onClose={onPick} style={styles.sheet}>
    <SheetHeader title="Editar tarjeta" />
    {!isFavouritePaymentMethod(method) && (
      <Option icon="star.svg" label="Agregar como favorito" onPress={() => onPick('favour')} />
    )}
    {!isFavouritePaymentMethod(method) && isCard(method) && <View style={styles.line} />}
    {isCard(method) && (
      <Option icon="trash.svg" label="Eliminar tarjeta" color={kitErrorRed} onPress={() => onPick('remove')} />
    )}
  </Sheet>
)

type OptionProps = {icon: string; label: string; color?: string; onPress: () => void}

const Option = ({icon, label, color = kitNavyText, onPress}: OptionProps) => (
  <Tap onPress={onPress} reach={0} style={styles.option}>
    <Picture name={icon} width={24} height={24} />
    <Text style={subtitleTextStyle({color})}>{label}</Text>
  </Tap>
)

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingTop: 24, paddingBottom: 16},
  option: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 16,
  },
  line: {height: 1, backgroundColor: kitCardBorder},
})
