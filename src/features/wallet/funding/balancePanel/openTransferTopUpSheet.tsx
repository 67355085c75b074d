import {StyleSheet, Text, View} from 'react-native'
import {LiveRegion} from '@/design/notices/LiveRegion'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitCardBorder, kitDoneGreen, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {topUpDataRows} from '../../accountData/openAccountData'
import {useCopiedRows} from '../../accountData/useCopiedRows'

/** Shows the account data for a bank transfer to a user without a card for top-ups. */
export const openTransferTopUpSheet = (): Promise<void> =>
  ask(close => <TransferTopUpSheet onClose={close} />, 'sheet').answered

function TransferTopUpSheet({onClose}: {onClose: () => void}) {
  const {rows, news, copyAll} = useCopiedRows(topUpDataRows)
  return (
    <Sheet onClose={onClose} style={styles.sheet}>
      <SheetHeader title="Abonar con transferencia" />
      <Text style={bodyTextStyle14(kitGreyText)}>Ingresa los datos de tu cuenta en tu banco</Text>
      <LiveRegion text={news} />
      <View>
        {rows.map(({label, value, isCopied, action, toggle}) => (
          <Tap key={label} label={action} onPress={toggle} reach={0} style={styles.row}>
            <Text style={captionTextStyle12(kitGreyText)}>
              {label}
              {isCopied && <Text style={styles.copied}>{'  Copiado'}</Text>}
            </Text>
            <Text style={mediumTextStyle(kitNavyText)}>{value}</Text>
          </Tap>
        ))}
      </View>
      <OrvelButton
        label="Copiar datos"
        wide
        onPressed={copyAll}
        trailingIcon={({color}) => <Picture name="copy_icon.svg" width={20} height={20} color={color || kitBlue} />}
      />
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 12},
  row: {minHeight: 52, justifyContent: 'center', rowGap: 2, borderBottomWidth: 1, borderColor: kitCardBorder},
  copied: {color: kitDoneGreen},
})
