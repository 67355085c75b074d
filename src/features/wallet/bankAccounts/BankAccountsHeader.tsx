import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitGreyText} from '../../../design/palette'
import {Tap} from '../../../design/Tap'
import {buildTextStyle} from '../../../design/text'

/** Over a list of bank accounts. */
export const BankAccountsHeader = ({onAdd}: {onAdd: () => unknown}) => (
  <View style={styles.row}>
    <Text role="heading" style={[buildTextStyle({color: kitGreyText, size: 14}), styles.title]}>
      Cuenta bancaria
    </Text>
    <Tap onPress={onAdd}>
      <Text style={buildTextStyle({color: kitBlue, size: 14, weight: 500})}>Agregar</Text>
    </Tap>
  </View>
)

const styles = StyleSheet.create({row: {flexDirection: 'row', alignItems: 'center'}, title: {flex: 1}})
