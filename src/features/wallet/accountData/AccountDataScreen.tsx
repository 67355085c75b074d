/*
 * Lists the details of a wallet account so that the user can copy them one by one, copy them all
 * or share them. `useCopiedRows` supplies the rows together with their copied state and the text
 * for the live region, so the screen itself keeps no state. Sharing uses those same rows. Going
 * back runs `leaveTopUp`, which may depend on the balance that is refreshed while this page is
 * open.
 */
import {StyleSheet, Text, View} from 'react-native'
import {LiveRegion} from '@/design/notices/LiveRegion'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBlue, kitCardBorder, kitDoneGreen, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {leaveTopUp} from '../firstFunding'
import {useFreshBalance} from '../useFreshBalance'
import {accountDataRows} from './openAccountData'
import {shareAccountData} from './shareAccountData'
import {useCopiedRows} from './useCopiedRows'

/**
 * `accountId` may be absent and is passed on as it is, so `accountDataRows` has to handle
 * `undefined`.
 */
export function AccountDataScreen({route: {params}}: {route: {params: {title: string; accountId?: string}}}) {
  // A row's `toggle` runs on a tap, `action` is the label of that tap, and `isCopied` switches
  // both the note "Copiado" and the icon.
  const {rows, news, copyAll} = useCopiedRows(() => accountDataRows(params.accountId))
  // The user may have topped up the wallet with their bank's app, after which `leaveTopUp` must not ask for a top-up.
  useFreshBalance()
  // The labels serve as React keys, so no two rows may have the same one.
  return (
    <Screen
      title={params.title}
      onBack={leaveTopUp}
      bottom={
        <View style={styles.buttons}>
          <OrvelButton label="Copiar todos los datos" wide style={OrvelButtonStyle.outlined} onPressed={copyAll} />
          <OrvelButton
            label="Compartir datos"
            wide
            onPressed={() => shareAccountData(rows)}
            trailingIcon={({color}) => <Picture name="account_info_share.svg" width={20} height={20} color={color} />}
          />
        </View>
      }
    >
      <Text style={bodyTextStyle16(kitNavyText)}>
        {'Copia o comparte los datos de tu cuenta\nOrvel Pay en tu banco '}
      </Text>
      <LiveRegion text={news} />
      <View style={styles.rows}>
        {rows.map(({label, value, isCopied, action, toggle}) => (
          <Tap key={label} label={action} onPress={toggle} reach={0} style={styles.row}>
            <View style={styles.texts}>
              <Text style={captionTextStyle12(kitGreyText)}>
                {label}
                {isCopied && <Text style={styles.copied}>{'  Copiado'}</Text>}
              </Text>
              <Text style={subtitleTextStyle({color: kitNavyText})}>{value}</Text>
            </View>
            <Picture name={isCopied ? 'check_icon.svg' : 'copy_icon.svg'} width={20} height={20} color={kitBlue} />
          </Tap>
        ))}
      </View>
    </Screen>
  )
}

/**
 * The note "Copiado" is nested in the caption's text and inherits its font, so `copied` sets only
 * the colour.
 */
const styles = StyleSheet.create({
  rows: {marginTop: 16, borderWidth: 1, borderColor: kitCardBorder, borderRadius: 18, backgroundColor: kitWhite},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    minHeight: 60,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  texts: {flex: 1, rowGap: 2},
  copied: {color: kitDoneGreen},
  buttons: {rowGap: 12},
})
