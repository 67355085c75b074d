import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {Keyboard, StyleSheet, Text, View} from 'react-native'
import {ChoiceField} from '../../../design/ChoiceField'
import {showMessage} from '../../../design/dialogs'
import {replaceRoute} from '../../../design/navigation'
import {OrvelInfoBanner} from '../../../design/OrvelInfoBanner'
import {kitErrorRed, kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Tap} from '../../../design/Tap'
import {buildTextStyle} from '../../../design/text'
import {TextField} from '../../../design/TextField'
import {orvelPayRemoteSettings} from '../../../session/remoteSettings'
import {chooseAddress, chooseOccupation} from '../search/searchPages'
import {showWalletInfo, whyWeAsk} from '../showWalletInfo'
import {AcceptanceRow} from '../terms/AcceptanceRow'
import {accountOpening} from './AccountOpening'
import {logOnboardingClick, logOnboardingStep, logOnboardingView} from './onboardingEvents'
import {StepScreen} from './StepScreen'
import {openPersonalData} from './WalletTermsScreen'

const lettersAndDigits = /[a-zA-Z0-9ñÑÁ-ú ]/
const letters = /[a-zA-ZñÑÁ-ú\s]/

const Title = ({text}: {text: string}) => (
  <Text role="heading" style={buildTextStyle({color: kitNavyText, size: 24, weight: 700})}>
    {text}
  </Text>
)

/** Where the person lives. */
export const PersonalAddressScreen = observer(function PersonalAddressScreen() {
  const opening = accountOpening()
  const {data, canLeaveAddress} = opening
  useEffect(() => void remindOfCard(), [])
  const goOn = () => {
    Keyboard.dismiss()
    logOnboardingStep('confirmaDatosPersonales')
    openOccupation()
  }
  const explain = () => {
    logOnboardingClick('link_infoDatosPersonales')
    return showWalletInfo({
      title: whyWeAsk,
      message:
        'Orvel Pay, como cuenta prepago, necesita tus datos para darte una mayor seguridad y cumplir con la regulación vigente.',
    })
  }
  return (
    <StepScreen
      title="Datos personales"
      step={1}
      onBack={backToTerms}
      onWhy={explain}
      onNext={canLeaveAddress ? goOn : null}
    >
      <Title text="Necesitamos algunos de tus datos" />
      <ChoiceField
        label="Dirección particular"
        value={data.address}
        onPress={async () => {
          const address = await chooseAddress()
          if (address) data.chooseAddress(address)
        }}
      />
      <View style={styles.field}>
        <TextField
          label={data.hasNoNumber ? 'Sin número' : 'Número'}
          value={data.number}
          onChange={data.setNumber}
          keyboard="numeric"
          maxLength={10}
          allowed={lettersAndDigits}
          submitKey="next"
          disabled={data.hasNoNumber}
        />
        <Text style={buildTextStyle({color: kitGreyText, size: 12})}>
          {'Campo obligatorio '}
          <Text style={buildTextStyle({color: kitErrorRed, size: 12, weight: 700})}>*</Text>
        </Text>
      </View>
      <AcceptanceRow isAccepted={data.hasNoNumber} onToggle={data.toggleNoNumber} text="Domicilio sin número" />
      <TextField
        label="Dpto / oficina / piso"
        value={data.flat}
        onChange={data.setFlat}
        maxLength={20}
        allowed={lettersAndDigits}
        submitKey="next"
      />
    </StepScreen>
  )
})

/** The terms are read, and accepted, anew. */
function backToTerms() {
  logOnboardingView('terms')
  replaceRoute('/orvelpay/inscripcion/terminos')
}

async function remindOfCard(): Promise<void> {
  const opening = accountOpening()
  if (!orvelPayRemoteSettings.identityCardOnboarding || !opening.remindsOfCard) return
  opening.noteReminder()
  await showMessage({
    image: (
      <View style={styles.card}>
        <Picture name="prepare_id.svg" height={144} />
      </View>
    ),
    title: 'Prepara tu cédula de identidad',
    message: 'Antes de activar tu cuenta, ten lista tu cédula vigente, la necesitarás después.',
    primaryLabel: 'Entendido',
  })
}

function openOccupation() {
  logOnboardingView('occupation')
  replaceRoute('/orvelpay/inscripcion/ocupacion')
}

/** What the person does, and where they pay taxes. */
export const OccupationScreen = observer(function OccupationScreen() {
  const opening = accountOpening()
  const {data, paysTaxesAbroad, canLeaveOccupation} = opening
  const goOn = () => {
    Keyboard.dismiss()
    logOnboardingStep('confirmaOcupacion')
    logOnboardingView('identityIntro')
    replaceRoute('/orvelpay/inscripcion/identidad')
  }
  const explain = () => {
    logOnboardingClick('link_infoOcupacion')
    return showWalletInfo({
      title: whyWeAsk,
      message:
        'Orvel Pay, como cuenta prepago, te pide estos datos para cumplir con la regulación FATCA/CRS.\n\nInformar tu ocupación refuerza la protección y el cumplimiento normativo, contribuyendo a la seguridad de las operaciones financieras.',
    })
  }
  const payAbroad = () => {
    logOnboardingClick('radioButton_impuestosExtranjero')
    opening.setPaysTaxesAbroad(true)
  }
  return (
    <StepScreen
      title="Ocupación"
      step={2}
      onBack={openPersonalData}
      onWhy={explain}
      onNext={canLeaveOccupation ? goOn : null}
    >
      <Title text="Cuéntanos más de ti" />
      <Text style={buildTextStyle({color: kitNavyText, weight: 500})}>¿A qué te dedicas?</Text>
      <ChoiceField label="Profesión, oficio o actividad" value={data.occupation} onPress={pickOccupation} />
      {data.isOtherOccupation && (
        <TextField
          label="Otra ocupación"
          value={data.typedOccupation}
          onChange={data.typeOccupation}
          maxLength={50}
          allowed={letters}
        />
      )}
      <View role="radiogroup" aria-label="¿Pagas impuestos en el extranjero?" style={styles.choices}>
        <Text style={buildTextStyle({color: kitNavyText, weight: 500})}>{'¿Pagas impuestos en el extranjero? '}</Text>
        <RadioChoiceRow label="Sí" isChosen={paysTaxesAbroad} onPress={payAbroad} />
        <RadioChoiceRow label="No" isChosen={!paysTaxesAbroad} onPress={() => opening.setPaysTaxesAbroad(false)} />
      </View>
      {paysTaxesAbroad && (
        <OrvelInfoBanner iconName="info_circle.svg" text="Un encargado de Orvel se pondrá en contacto contigo." />
      )}
    </StepScreen>
  )
})

async function pickOccupation(): Promise<void> {
  const occupation = await chooseOccupation()
  if (occupation) accountOpening().data.chooseOccupation(occupation)
}

type RadioProps = {label: string; isChosen: boolean; onPress: () => unknown}

const RadioChoiceRow = ({label, isChosen, onPress}: RadioProps) => (
  <Tap role="radio" checked={isChosen} onPress={onPress} reach={0} style={styles.choice}>
    <Picture
      name={isChosen ? 'lib/assets/radio_button_filled.png' : 'lib/assets/radio_button_unfilled.png'}
      width={24}
      height={24}
    />
    <Text style={[buildTextStyle({color: kitNavyText}), styles.stretch]}>{label}</Text>
  </Tap>
)

const styles = StyleSheet.create({
  field: {rowGap: 6},
  card: {alignItems: 'center', marginBottom: 16},
  choices: {rowGap: 4, marginTop: 12},
  choice: {minHeight: 44, flexDirection: 'row', alignItems: 'center', columnGap: 8},
  stretch: {flex: 1},
})
