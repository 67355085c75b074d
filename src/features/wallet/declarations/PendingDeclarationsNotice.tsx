import {StyleSheet, Text} from 'react-native'
import {fetchPages} from '@/design/fetchPages'
import {kitBlue, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {declarations} from './routes'

const open = async () => (await fetchPages(declarations.fetch))?.openDeclarations()

/**
 * Tells that the user still has to declare where some of their money comes from. `isSure` is `false` when the wallet's
 * data does not say so.
 */
export const PendingDeclarationsNotice = ({isSure = true}: {isSure?: boolean}) => (
  <Tap onPress={open} style={styles.notice}>
    <Picture name="info_circle_filled.svg" width={20} height={20} />
    <Text style={[bodyTextStyle14(kitNavyText), styles.text]}>
      {isSure ? 'Tienes declaraciones pendientes' : 'Revisa si tienes declaraciones pendientes'}
    </Text>
    <Text style={mediumTextStyle(kitBlue)}>Ver</Text>
  </Tap>
)

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    marginTop: 16,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 12,
    backgroundColor: kitWhite,
  },
  text: {flex: 1},
})
