/*
 * Asks for the data of a business account on four screens: representative, business, address and
 * taxes. Each screen reads its step from the shared form, writes every change straight back to it
 * and wraps its fields in FormStep. That frame supplies the progress, the analytics event and the
 * way on, which is open only while the form calls the step complete. Going back through the bar
 * empties the step that is left, while the other steps keep their answers. FormField delays error
 * messages until a field has been left.
 */
import {observer} from 'mobx-react-lite'
import {useState, type ComponentProps, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {closeRoute, openRoute, type RouteName} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelStepProgress} from '@/design/notices/OrvelStepProgress'
import {kitCardBorder, kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {captionTextStyle12} from '@/design/text'
import {TextField} from '@/design/TextField'
import {AmplitudService} from '@/platform/analytics'
import {isValidEmail, plainText} from '@/values/inputChecks'
import {formatRut, isValidRut, pastedRut} from '@/values/rut'
import {RadioRow} from '../RadioRow'
import {AcceptanceRow} from '../terms/AcceptanceRow'
import {businessForm, type BusinessForm} from './BusinessForm'

/**
 * Derived from the form, so a new step there is accepted here as well. The terms are left out
 * because their screen has a different layout and handles its own clearing.
 */
type Step = Exclude<Parameters<BusinessForm['clear']>[0], 'terms'>

/**
 * What differs between the steps. The step name ties the frame to the form: it selects both the
 * rule for "Siguiente" and the data that is cleared on going back.
 */
type StepProps = {
  step: Step
  /** The number of the step, from 1 to 4. */
  number: number
  title: string
  next: RouteName
  /** Analytics event of "Continuar". */
  event: string
  /**
   * Extra properties for the event, such as the chosen tax answer. Without them the spread adds
   * nothing.
   */
  answer?: object
  children: ReactNode
}

/**
 * Has to be an observer itself, because it calls isComplete while rendering and the button must
 * follow each change of the form.
 */
const FormStep = observer(function FormStep({step, number, title, next, event, answer, children}: StepProps) {
  const form = businessForm()
  const goOn = () => {
    AmplitudService.logEvent(event, {nombre_cta: 'Siguiente', ...answer})
    // The cast only satisfies the type of openRoute, which cannot work with the whole union of
    // route names. The route opened is still the one in next.
    openRoute(next as '/orvelpay/negocio')
  }
  // Clears before closing, so the step is empty when the user comes to it again. Earlier steps are
  // untouched.
  const empty = () => {
    form.clear(step)
    closeRoute()
  }
  return (
    <Screen
      title="Datos de tu negocio"
      onControl={empty}
      bottom={<OrvelButton label="Siguiente" wide onPressed={form.isComplete(step) ? goOn : null} />}
      contentStyle={styles.content}
    >
      <OrvelStepProgress current={number} total={4} />
      <Heading size={20} style={styles.title}>
        {title}
      </Heading>
      {children}
    </Screen>
  )
})

/**
 * Returns an empty string when there is no complaint, which lets callers chain further checks with
 * ||.
 */
const required = (text: string) => (text.trim() ? '' : 'Este campo es obligatorio')

type FieldProps = ComponentProps<typeof TextField> & {
  /** Returns the error of a text. It is shown once the user has left the field. */
  complaintAbout?: (text: string) => string
}

/**
 * The order of the props matters. The defaults stand before the spread, so a caller can replace
 * them, as the RUT field does with a maximum of 9 instead of 50. The error and onBlur stand after
 * it, so a caller cannot switch off the tracking by accident; its own onBlur is taken out and
 * called as well.
 */
function FormField({complaintAbout, onBlur, ...field}: FieldProps) {
  // Never goes back to false, so after the first visit the error follows the text with each
  // keystroke and disappears as soon as the text is valid.
  const [wasLeft, setWasLeft] = useState(false)
  return (
    <TextField
      allowed={plainText}
      maxLength={50}
      submitKey="done"
      capitalize="words"
      {...field}
      error={wasLeft ? complaintAbout?.(field.value) : undefined}
      onBlur={() => {
        setWasLeft(true)
        onBlur?.()
      }}
    />
  )
}

/**
 * Name and RUT come from the session through fillRepresentative and cannot be edited here. Since
 * the step is incomplete without them, that call has to happen before this screen opens. The user
 * supplies only the e-mail address and the declaration.
 */
export const RepresentativeScreen = observer(function RepresentativeScreen() {
  const form = businessForm()
  const {name, rut, email, isDeclared} = form.representative
  // An empty field gets the message about required fields, and only a filled one is checked as an
  // address. Lower case is used just for the check, as in isComplete, so the message and the
  // button agree, while the text stays as typed.
  const complaintAboutEmail = (text: string) =>
    required(text) || (isValidEmail(text.toLowerCase()) ? '' : 'Ingresa un correo válido')
  return (
    <FormStep
      step="representative"
      number={1}
      title="Ingresa algunos datos del representante legal"
      next="/orvelpay/negocio/empresa"
      event="confirmaDatosRepresentanteLegal"
    >
      <FormField label="Nombre completo" value={name} onChange={() => {}} disabled />
      <FormField label="RUT" value={rut} onChange={() => {}} disabled />
      <FormField
        label="Correo electrónico"
        value={email}
        onChange={text => form.change('representative', {email: text})}
        complaintAbout={complaintAboutEmail}
        keyboard="email"
        capitalize="none"
      />
      <Text style={captionTextStyle12(kitGreyText)}>
        En este correo recibirás todas las notificaciones y movimientos de tu cuenta Orvel Pay Negocio
      </Text>
      <View style={styles.divided}>
        <AcceptanceRow
          isAccepted={isDeclared}
          onToggle={() => form.change('representative', {isDeclared: !isDeclared})}
          text="Declaro ser el representante legal de la empresa"
        />
      </View>
    </FormStep>
  )
})

/**
 * The form holds the plain RUT in upper case, so a typed k is stored as K, and formatting is
 * applied for display alone. The complaint therefore ignores the text it is given, which is the
 * formatted one once the field is left, and checks the stored RUT.
 */
export const BusinessDataScreen = observer(function BusinessDataScreen() {
  const form = businessForm()
  const {rut, name, trade, brand} = form.business
  // True while the RUT field has the focus. The plain text is shown then, because the limits on
  // characters and length are meant for it: 760864285 has exactly the 9 characters allowed.
  const [isTyping, setIsTyping] = useState(false)
  return (
    <FormStep
      step="business"
      number={2}
      title="Ingresa algunos datos de tu negocio"
      next="/orvelpay/negocio/direccion"
      event="confirmaDatosNegocio"
    >
      <FormField
        label="RUT empresa"
        value={isTyping ? rut : formatRut(rut)}
        onChange={text => form.change('business', {rut: text.toUpperCase()})}
        complaintAbout={() => required(rut) || (isValidRut(rut) ? '' : 'Ingresa un RUT válido')}
        allowed={/[0-9kK]/}
        readPasted={pastedRut}
        maxLength={9}
        capitalize="none"
        onFocus={() => setIsTyping(true)}
        onBlur={() => setIsTyping(false)}
      />
      <FormField
        label="Razón social"
        value={name}
        onChange={text => form.change('business', {name: text})}
        complaintAbout={required}
      />
      <FormField
        label="Giro"
        value={trade}
        onChange={text => form.change('business', {trade: text})}
        complaintAbout={required}
      />
      <FormField
        label="Nombre fantasía (opcional)"
        value={brand}
        onChange={text => form.change('business', {brand: text})}
      />
    </FormStep>
  )
})

/**
 * Shares number 2 with the business data, so the progress does not move between these two screens.
 * The house number has no complaint of its own; a caption marks it as required instead. Ticking
 * the box for no number also empties the number, so after typing 12, ticking and unticking, the
 * field is blank and the step stays incomplete until a number is typed again.
 */
export const BusinessAddressScreen = observer(function BusinessAddressScreen() {
  const form = businessForm()
  const {street, number, hasNoNumber, flat} = form.address
  return (
    <FormStep
      step="address"
      number={2}
      title="Ingresa algunos datos de tu negocio"
      next="/orvelpay/negocio/impuestos"
      event="confirmaDireccionNegocio"
    >
      <FormField
        label="Dirección particular"
        value={street}
        onChange={text => form.change('address', {street: text})}
        complaintAbout={required}
      />
      <View style={styles.field}>
        <FormField
          label="Número"
          value={number}
          onChange={text => form.change('address', {number: text})}
          keyboard="numeric"
          allowed={/\d/}
          disabled={hasNoNumber}
        />
        {!hasNoNumber && <Text style={captionTextStyle12(kitGreyText)}>Campo obligatorio *</Text>}
      </View>
      <AcceptanceRow
        isAccepted={hasNoNumber}
        onToggle={() => form.change('address', {hasNoNumber: !hasNoNumber, number: ''})}
        text="Domicilio sin número"
      />
      <FormField label="Dpto / oficina / piso" value={flat} onChange={text => form.change('address', {flat: text})} />
    </FormStep>
  )
})

export const BusinessTaxScreen = observer(function BusinessTaxScreen() {
  const form = businessForm()
  // The answer has three states, and undefined means not answered yet. That is why the rows
  // compare with === instead of testing for truth: a plain test would treat an unanswered question
  // like a "No". Either answer completes the step once the declaration is ticked.
  const {abroad, isTrue} = form.taxes
  // A second tap on the chosen answer clears it.
  const choose = (answer: boolean) => form.change('taxes', {abroad: abroad === answer ? undefined : answer})
  return (
    <FormStep
      step="taxes"
      number={3}
      title="¿Tu negocio paga impuestos en el extranjero?"
      next="/orvelpay/negocio/autorizar"
      event="confirmaImpuestosExtranjeroNegocio"
      answer={{respuesta_impuestos_extranjero: abroad}}
    >
      <ChoiceGroup label="¿Tu negocio paga impuestos en el extranjero?" style={styles.content}>
        <RadioRow
          text="No, mi negocio paga impuestos en Chile"
          isChosen={abroad === false}
          onPress={() => choose(false)}
        />
        <RadioRow
          text="Sí, mi negocio paga impuestos en el extranjero"
          isChosen={abroad === true}
          onPress={() => choose(true)}
        />
      </ChoiceGroup>
      <View style={styles.divided}>
        <AcceptanceRow
          isAccepted={isTrue}
          onToggle={() => form.change('taxes', {isTrue: !isTrue})}
          text="Declaro que la información ingresada es verídica"
        />
      </View>
    </FormStep>
  )
})

/**
 * The content style also spaces the two tax answers, so a change to its gap affects both the page
 * and that group.
 */
const styles = StyleSheet.create({
  content: {rowGap: 16},
  title: {marginTop: 12},
  field: {rowGap: 6},
  divided: {paddingTop: 20, borderTopWidth: 1, borderColor: kitCardBorder},
})
