/*
 * Lays out a heading and an "Agregar" button in one row, and leaves what adding means to the
 * caller.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitBlue, kitGreyText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'

/** Heading above a list of bank accounts, with a button to add one. */
export const BankAccountsHeader = ({onAdd}: {onAdd: () => unknown}) => (
  <View style={styles.row}>
    <Heading size={14} weight={400} color={kitGreyText} style={styles.title}>
      Cuenta bancaria
    </Heading>
    <Tap onPress={onAdd}>
      <Text style={mediumTextStyle(kitBlue)}>Agregar</Text>
    </Tap>
  </View>
)

/**
 * The title takes all the free width, which pushes the button to the right edge.
 */
const styles = StyleSheet.create({row: {flexDirection: 'row', alignItems: 'center'}, title: {flex: 1}})
