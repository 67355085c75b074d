import {StyleSheet, Text, View} from 'react-native'
import {BackGuard} from '../../../design/overlays/BackGuard'
import {OrvelLoader} from '../../../design/OrvelLoader'
import {kitNavyText, kitWhite} from '../../../design/palette'
import {ask, type Question} from '../../../design/questions'
import {bodyTextStyle16} from '../../../design/text'

/** Covers the screen while files are on their way; whoever sends them closes it. */
export const showFileUpload = (): Question<void> => ask(() => <FileUploadOverlay />, 'page')

function FileUploadOverlay() {
  return (
    <View role="status" aria-busy style={styles.screen}>
      <BackGuard onBack={() => {}} />
      <OrvelLoader size={70} />
      <Text style={[bodyTextStyle16(kitNavyText), styles.text]}>Estamos subiendo los archivos.</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: {flex: 1, alignItems: 'center', justifyContent: 'center', rowGap: 26, backgroundColor: kitWhite},
  text: {textAlign: 'center'},
})
