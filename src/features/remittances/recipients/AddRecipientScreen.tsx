import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Motion} from '@/design/motion/Motion'
import {closeRoute} from '@/design/navigation'
import {Retry} from '@/design/notices/Retry'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelStepProgress} from '@/design/notices/OrvelStepProgress'
import {kitCardBorder, kitNavyText} from '@/design/palette'
import {useContentName} from '@/design/pageContent'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {captionTextStyle12} from '@/design/text'
import {useFlow} from '@/session/useFlow'
import {Flag, SectionTitle} from '../parts'
import {destinationKey, type DestinationOption} from '../remittanceRecords'
import {DestinationList, searchDestination} from '../simulator/destinationPicker'
import {sendMoney, type SendMoneyState} from '../simulator/SendMoneyState'
import {groupTitles} from './groupTitles'
import {RecipientForm} from './RecipientForm'
import {RecipientFormFields} from './RecipientFormFields'
import {saveNewRecipient} from './saveRecipient'
import {logStepButton, logStepView, type Step} from './stepEvents'

type AddRecipientScreenProps = {route: {params: {withDestination: boolean}}}

/** Asks for a new recipient's data, step by step. */
export function AddRecipientScreen({route}: AddRecipientScreenProps) {
  const money = useFlow(sendMoney)
  const [option] = useState(money.option)
  return option ? (
    <RecipientSteps {...route.params} firstOption={option} money={money} />
  ) : (
    <Screen title="Agrega nuevo destinatario">
      <Retry title="Por ahora no hay destinos disponibles" />
    </Screen>
  )
}

type RecipientStepsProps = {withDestination: boolean; firstOption: DestinationOption; money: SendMoneyState}

const RecipientSteps = observer(function RecipientSteps({withDestination, firstOption, money}: RecipientStepsProps) {
  const [form, setForm] = useState(() => new RecipientForm(firstOption))
  const [position, setPosition] = useState({index: 0, from: 0})
  const steps: Step[] = [...(withDestination ? ['destination' as const] : []), ...form.filledGroups]
  const step = steps[position.index]!
  useContentName(step)
  const isLast = position.index === steps.length - 1

  const goTo = (index: number) => {
    logStepView(steps[index]!)
    setPosition({index, from: position.index})
  }
  const goBack = () => (position.index ? goTo(position.index - 1) : closeRoute())
  const choose = (option: DestinationOption) => {
    money.selectDestination(option)
    if (destinationKey(option) !== destinationKey(form.option)) setForm(new RecipientForm(option))
  }
  const goOn = () => {
    const isRight = step === 'destination' || form.check(step)
    logStepButton(step, form, isLast)
    if (!isRight) return undefined
    return isLast ? saveNewRecipient(form, withDestination ? undefined : money) : goTo(position.index + 1)
  }

  return (
    <Screen
      title="Agrega nuevo destinatario"
      onBack={goBack}
      scrolls={step !== 'destination'}
      bottom={
        <OrvelButton
          label={isLast ? 'Guardar' : 'Continuar'}
          wide
          onPressed={step === 'destination' || form.isFilled([step]) ? goOn : undefined}
        />
      }
      contentStyle={styles.page}
    >
      <OrvelStepProgress current={position.index + 1} total={steps.length} />
      <Motion
        key={step}
        frames={[{x: position.index < position.from ? -48 : 48, opacity: 0}, {}]}
        ms={position.index === position.from ? 0 : 300}
        style={styles.step}
      >
        {step === 'destination' ? (
          <>
            <SectionTitle text="Selecciona un país de destino" size={20} />
            <DestinationList chosen={money.option} onChoose={choose} onSearch={() => searchDestination(choose)} />
          </>
        ) : (
          <>
            <DestinationChips option={form.option} />
            <SectionTitle text={groupTitles[step]} size={20} />
            <RecipientFormFields form={form} group={step} />
          </>
        )}
      </Motion>
    </Screen>
  )
})

function DestinationChips({option: {label_pais, logo, moneda_destino, label_modalidad}}: {option: DestinationOption}) {
  const icon = (name: string) => <Picture name={name} width={16} height={16} />
  const chips = [
    {text: label_pais, sign: <Flag url={logo} size={16} />},
    {text: moneda_destino, sign: icon('moneda-icon.svg')},
    {text: label_modalidad, sign: icon('transfer-icon.svg')},
  ]
  return (
    <View style={styles.chips}>
      {chips.map(
        ({text, sign}, index) =>
          !!text && (
            <View key={index} style={styles.chip}>
              {sign}
              <Text style={captionTextStyle12(kitNavyText)}>{text}</Text>
            </View>
          ),
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  page: {rowGap: 20, paddingTop: 8},
  step: {flex: 1, rowGap: 16},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 6,
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
})
