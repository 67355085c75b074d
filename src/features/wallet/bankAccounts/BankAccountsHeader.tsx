import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitGreyText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'

/** Over a list of bank accounts. */
export const BankAccountsHeader = ({onAdd}: {onAdd: () => unknown}) => (
  <View style={styles.row}>
    <Text role="heading" style={[bodyTextStyle14(kitGreyText), styles.title]}>
      Cuenta bancaria
    </Text>
    <Tap onPress={onAdd}>
      <Text style={mediumTextStyle(kitBlue)}>Agregar</Text>
    </Tap>
  </View>
)

const styles = StyleSheet.create({row: {flexDirection: 'row', alignItems: 'center'}, title: {flex: 1}})
