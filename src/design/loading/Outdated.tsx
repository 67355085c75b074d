import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {formatDateEsCl, twoDigits} from '@/values/dates'
import {kitBlue, kitNavyText, warningGround} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import {captionTextStyle12, mediumTextStyle12} from '../text'
import type {Loadable} from './Loadable'
import type {AnyText} from '@/values/records'

type OutdatedProps = {
  of: Pick<Loadable<unknown>, 'hasFailed' | 'isLoading' | 'answeredAt'> & {load: () => unknown}
  /** Replaces the default text. */
  text?: AnyText
}

/** Says that the content below could not be updated, and renders nothing if it is up to date. Part of `Loaded`. */
export const Outdated = observer(function Outdated({of, text}: OutdatedProps) {
  if (!of.hasFailed) return null
  return (
    <View role="status" style={styles.strip}>
      <Picture name="lib/assets/svg/alert_triangle.svg" width={16} height={16} />
      <Text style={[captionTextStyle12(kitNavyText), styles.text]}>
        {of.isLoading
          ? `Estamos actualizando${since(of.answeredAt)}`
          : (text ?? `No pudimos actualizar${since(of.answeredAt)}`)}
      </Text>
      {!of.isLoading && (
        <Tap onPress={of.load}>
          <Text style={mediumTextStyle12(kitBlue)}>Reintentar</Text>
        </Tap>
      )}
    </View>
  )
})

/** Returns the rest of the sentence: ". Así estaba a las 10:32." */
function since(time: Date | undefined, now = new Date()): string {
  if (!time) return '.'
  const day = time.toDateString() === now.toDateString() ? '' : ` el ${formatDateEsCl(time, {pattern: 'd MMM'})}`
  const hour = time.getHours()
  return `. Así estaba${day} a ${hour === 1 ? 'la' : 'las'} ${hour}:${twoDigits(time.getMinutes())}.`
}

const styles = StyleSheet.create({
  strip: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    // Some pages have no gap of their own between their parts.
    marginBottom: 8,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 12,
    backgroundColor: warningGround,
  },
  text: {flex: 1},
})
