/*
 * Shows a page with a loader and a cancel button, wrapped as a question. The page gets nothing but
 * the callback that closes it, so it knows neither the files nor the progress.
 */
import {StyleSheet, Text} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitNavyText} from '@/design/palette'
import {ask, type Question} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'

/** Covers the screen during an upload. The caller closes it, and stops the upload when the user closes it. */
export const showFileUpload = (): Question<void> => ask(close => <FileUploadOverlay onCancel={close} />, 'page')

function FileUploadOverlay({onCancel}: {onCancel: () => void}) {
  return (
    <Screen
      bottom={<OrvelButton label="Cancelar" wide style={OrvelButtonStyle.text} onPressed={onCancel} />}
      contentStyle={styles.page}
    >
      <OrvelLoader size={70} />
      <Text role="status" style={[bodyTextStyle16(kitNavyText), styles.text]}>
        Estamos subiendo los archivos.
      </Text>
    </Screen>
  )
}

/**
 * `flexGrow` makes the content fill the free height; without it `justifyContent` would have no
 * room to centre the loader in.
 */
const styles = StyleSheet.create({
  page: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', rowGap: 26},
  text: {textAlign: 'center'},
})
