/*
 * Shows a picture, a title and a text in a sheet, and returns a promise that callers can await
 * before they go on. The sheet's own closing and the "Entendido" button both end the question
 * without a value, so a caller learns that the sheet is closed, but not how.
 */
import {StyleSheet, Text} from 'react-native'
import {Heading} from '@/design/Heading'
import {DialogCloseButton} from '@/design/overlays/dialogParts'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle16} from '@/design/text'

type Info = {title: string; message: string; icon?: string}

/** Shows an explanation in a sheet. */
export const showWalletInfo = ({title, message, icon = 'message_icon.svg'}: Info): Promise<void> =>
  ask(
    close => (
      <Sheet onClose={close} style={styles.sheet}>
        <DialogCloseButton />
        <Picture name={icon} width={96} height={96} />
        <Heading size={20} style={styles.text}>
          {title}
        </Heading>
        <Text style={[bodyTextStyle16(kitGreyText), styles.text, styles.message]}>{message}</Text>
        <OrvelButton label="Entendido" wide onPressed={() => close()} />
      </Sheet>
    ),
    'sheet',
  ).answered

export const whyWeAsk = '¿Por qué te pedimos estos datos?'

/**
 * `paddingTop` overrides `padding` for the top edge, which gets 16 instead of 24. The bottom
 * margin of the message adds to the row gap, so the button stands 16 + 16 = 32 below the text.
 */
const styles = StyleSheet.create({
  sheet: {alignItems: 'center', rowGap: 16, padding: 24, paddingTop: 16},
  text: {textAlign: 'center'},
  message: {marginBottom: 16},
})
