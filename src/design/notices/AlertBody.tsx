/*
 * Stacks an icon, a title and a message in a centred column. The message gets its role from
 * `messageRole`, which is asked again at each render, and its large lower margin keeps a distance
 * from what the sheet shows below.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '../Heading'
import {messageRole} from './messageRole'
import {kitGreyText} from '../palette'
import {Picture} from '../Picture'
import {bodyTextStyle16} from '../text'
import type {AnyText} from '@/values/records'

/** An error message inside a sheet that has its own button. */
export function AlertBody({title, message}: {title: AnyText; message: AnyText}) {
  return (
    <View style={styles.column}>
      <Picture name="lib/assets/svg/close_alert_circle.svg" width={48} height={48} />
      <Heading size={20} style={styles.title}>
        {title}
      </Heading>
      <Text role={messageRole()} style={[bodyTextStyle16(kitGreyText), styles.message]}>
        {message}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  column: {alignItems: 'center'},
  title: {marginTop: 16, marginBottom: 8, textAlign: 'center'},
  message: {marginBottom: 44, textAlign: 'center'},
})
