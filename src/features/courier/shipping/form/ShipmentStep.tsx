import {observer} from 'mobx-react-lite'
import {useRef, type ReactNode} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelStepProgress} from '@/design/notices/OrvelStepProgress'
import {kitBannerBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, captionTextStyle12} from '@/design/text'
import {useNeeded} from '@/design/useNeeded'
import {useFlow} from '@/session/useFlow'
import {orDash} from '../receipt/detailParts'
import {shipmentDraft} from '../ShipmentDraft'

type ShipmentStepProps = {
  step: 1 | 2 | 3 | 4
  title: string
  question: string
  hasButton?: boolean
  /** `undefined` while the step is incomplete. */
  onContinue?: () => unknown
  onBack?: () => unknown
  notice?: ReactNode
  children: ReactNode
}

/** A page of the form for a parcel. */
export const ShipmentStep = observer(function ShipmentStep({
  step,
  title,
  question,
  hasButton = true,
  onContinue,
  onBack,
  notice,
  children,
}: ShipmentStepProps) {
  const {bag} = useFlow(shipmentDraft)
  useNeeded(!!bag)
  if (!bag) return null
  return (
    <Screen
      title={title}
      onBack={onBack}
      bottom={
        hasButton && (
          <View style={styles.bottom}>
            {notice}
            <OrvelButton label="Continuar" wide onPressed={onContinue} />
          </View>
        )
      }
      contentStyle={styles.page}
    >
      <OrvelStepProgress current={step} total={4} isBold />
      <KnownSoFar step={step} />
      <Heading size={22}>{question}</Heading>
      {children}
    </Screen>
  )
})

/** The data of the earlier steps, scrolled to the latest. */
const KnownSoFar = observer(function KnownSoFar({step}: {step: number}) {
  const {bag, sender, destination, receiver} = useFlow(shipmentDraft)
  const row = useRef<ScrollView>(null)
  const chips = [
    {icon: 'icon_bag_box.svg', text: `Bolsa ${orDash(bag?.sizeLabel || bag?.size)}`},
    {icon: 'icon_profile.svg', text: sender.name},
    {icon: 'icon_pin_badget.svg', text: destination?.address},
    {icon: 'icon_profile.svg', text: receiver.name},
  ]
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      onContentSizeChange={() => row.current?.scrollToEnd({animated: false})}
      style={styles.acrossScreen}
      contentContainerStyle={styles.chips}
    >
      {chips.slice(0, step).map(({icon, text}, index) => (
        <View key={index} style={styles.chip}>
          <Picture name={icon} size={16} />
          <Text numberOfLines={1} style={[bodyTextStyle14(kitNavyText), styles.text]}>
            {text}
          </Text>
        </View>
      ))}
    </ScrollView>
  )
})

const styles = StyleSheet.create({
  page: {rowGap: 20},
  bottom: {rowGap: 16},
  acrossScreen: {flexGrow: 0, marginHorizontal: -24},
  chips: {columnGap: 8, paddingHorizontal: 24},
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 4,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 16,
    backgroundColor: kitBannerBlue,
  },
  text: {maxWidth: 240},
})

export const FormInfoNote = ({text}: {text: string}) => (
  <View style={noteStyles.note}>
    <Picture name="info_circle.svg" size={14} />
    <Text style={[captionTextStyle12(kitGreyText), noteStyles.text]}>{text}</Text>
  </View>
)

const noteStyles = StyleSheet.create({
  note: {flexDirection: 'row', columnGap: 8},
  text: {flex: 1},
})
