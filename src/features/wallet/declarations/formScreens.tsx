/*
 * Leads the user through the three steps of a declaration: the origin of the money, the supporting
 * documents and the oath. The steps pass nothing to each other through their routes; they read and
 * change the one `declarationForm()`, which must have been started before the first of them opens.
 * The main button of a step has a handler only once its part of the form is complete, so the steps
 * are meant to be taken in order. The last one hands over to `sendDeclaration`.
 */
import {observer} from 'mobx-react-lite'
import {useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {ChoiceChip} from '@/design/controls/ChoiceChip'
import {ChoiceField} from '@/design/fields/ChoiceField'
import {FieldClearButton} from '@/design/fields/FieldClearButton'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelLoader} from '@/design/OrvelLoader'
import {OrvelStepProgress} from '@/design/notices/OrvelStepProgress'
import {
  kitBannerBlue,
  kitBlue,
  kitCardBorder,
  kitErrorRed,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, boldTextStyle, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {TextField} from '@/design/TextField'
import {useBusyGuard} from '@/design/useBusyGuard'
import {plainWords} from '@/values/inputChecks'
import {pesos} from '@/values/thousands'
import {showWalletInfo} from '../showWalletInfo'
import {AcceptanceRow} from '../terms/AcceptanceRow'
import {declarationForm, origins, otherOrigin} from './DeclarationForm'
import {logDeclarationClick, logDeclarationView} from './declarationEvents'
import {sendDeclaration} from './sendDeclaration'

type StepProps = {title: string; step: number; heading: string; bottom: ReactNode; children: ReactNode}

/**
 * The frame that the steps share. The amount is shown on the first two steps if the declaration
 * has one; the comparison with `undefined` lets an amount of 0 appear as well.
 */
function Step({title, step, heading, bottom, children}: StepProps) {
  const monto = declarationForm().declaration?.monto
  return (
    <Screen
      title={title}
      hasSystemBack={false}
      bottom={<View style={styles.bottom}>{bottom}</View>}
      contentStyle={styles.page}
    >
      <OrvelStepProgress current={step} total={3} />
      {step < 3 && monto !== undefined && (
        <View style={styles.amount}>
          <Text style={bodyTextStyle14(kitGreyText)}>
            {'A declarar '}
            <Text style={boldTextStyle(kitNavyText)}>{pesos(monto)}</Text>
          </Text>
        </View>
      )}
      <Heading size={20}>{heading}</Heading>
      {children}
    </Screen>
  )
}

export const FundsOriginScreen = observer(function FundsOriginScreen() {
  const form = declarationForm()
  const goOn = () => {
    // The view of a step is logged by the page that leads to it and not by the step itself, so
    // another way into that step would have to log it too.
    logDeclarationView('documents')
    openRoute('/orvelpay/declaraciones/documentos')
  }
  const choose = (origin: string) => {
    logDeclarationClick('clip_clic', 30, 'chip_origenFondos', {chip_cta: origin})
    // The choice is stored before the page for the text opens, so "Otro" is already selected
    // behind it. Tapping "Otro" again keeps the text typed earlier, because `choose` clears it
    // only for other origins.
    form.choose(origin)
    return origin === otherOrigin ? typeOtherOrigin() : undefined
  }
  return (
    <Step
      title="Origen de fondos"
      step={1}
      heading="¿Cuál es el origen de los fondos abonados?"
      bottom={<OrvelButton label="Siguiente" wide onPressed={form.origin ? goOn : null} />}
    >
      <ChoiceGroup label="Origen de los fondos" style={styles.chips}>
        {[...origins, otherOrigin].map(origin => (
          <ChoiceChip key={origin} label={origin} isOn={origin === form.choice} onPress={() => choose(origin)} />
        ))}
      </ChoiceGroup>
      {form.choice === otherOrigin && (
        <ChoiceField label="Otro origen" value={form.otherText} onPress={typeOtherOrigin} />
      )}
    </Step>
  )
})

/**
 * Serves both the chip "Otro" and the field below the chips, which shows the typed text and lets
 * the user change it.
 */
async function typeOtherOrigin(): Promise<void> {
  const form = declarationForm()
  const text = await ask<string>(answer => <OtherOriginPage first={form.otherText} onAnswer={answer} />, 'page')
    .answered
  // `undefined` means that there was no answer, and the form keeps its earlier text. An empty
  // answer is stored, and leaves the origin incomplete.
  if (text !== undefined) form.typeOther(text)
}

/**
 * Edits a local copy of the text, so the form sees nothing of it before the page is answered.
 */
function OtherOriginPage({first, onAnswer}: {first: string; onAnswer: (text?: string) => void}) {
  // `first` only sets the initial text; later values of it would not reach the field.
  const [text, setText] = useState(first)
  // Blanks around the text are passed on as typed, because the form trims them when it builds the
  // origin.
  const done = () => onAnswer(text)
  return (
    <Screen
      title="Otro origen"
      hasSystemBack={false}
      onBack={() => onAnswer('')}
      bottom={<OrvelButton label="Listo" wide onPressed={text.trim() ? done : null} />}
    >
      <TextField
        label="Otro origen"
        value={text}
        onChange={setText}
        maxLength={50}
        allowed={plainWords}
        capitalize="words"
        submitKey="done"
        onSubmit={done}
        autoFocus
        trailing={!!text && <FieldClearButton onTap={() => setText('')} />}
      />
    </Screen>
  )
}

/**
 * At least one file is needed to go on. The row for adding stays active with five files and while
 * a picker is open, since `attach` itself decides whether a tap counts. The file names can serve
 * as keys because the form refuses a second file of the same name.
 */
export const SupportingDocumentsScreen = observer(function SupportingDocumentsScreen() {
  // Reading `files` and `isPicking` during rendering is what makes the observer draw the page
  // again when they change. The two methods work without the form because it binds them.
  const {files, isPicking, attach, remove} = declarationForm()
  const goOn = () => {
    logDeclarationView('sworn')
    openRoute('/orvelpay/declaraciones/jurada')
  }
  return (
    <Step
      title="Adjuntar documentos"
      step={2}
      heading="Incluye documentos de respaldo"
      bottom={
        <>
          <OrvelButton
            label="¿Qué documentos puedo agregar?"
            wide
            style={OrvelButtonStyle.outlined}
            onPressed={explainDocuments}
          />
          <OrvelButton label="Siguiente" wide onPressed={files.length ? goOn : null} />
        </>
      }
    >
      <Text style={bodyTextStyle14(kitGreyText)}>Documentos hasta 20 MB en formato JPG, JPEG, PNG o PDF.</Text>
      <Text style={subtitleTextStyle({color: kitNavyText})}>Tus documentos</Text>
      {files.map(file => (
        <View key={file.name} style={styles.file}>
          <Picture name="paper.svg" width={24} height={24} color={kitBlue} />
          <Text numberOfLines={1} style={[bodyTextStyle14(kitNavyText), styles.stretch]}>
            {file.name}
          </Text>
          <Tap onPress={() => remove(file)} label={`Eliminar ${file.name}`}>
            <Text style={mediumTextStyle(kitErrorRed)}>Eliminar</Text>
          </Tap>
        </View>
      ))}
      <Tap onPress={attach} label="Agregar archivo, foto o imagen" reach={0} style={[styles.file, styles.add]}>
        {isPicking ? (
          <OrvelLoader size={24} />
        ) : (
          <Picture name="plus_circle.svg" width={24} height={24} color={kitBlue} />
        )}
        <Text style={mediumTextStyle(kitNavyText)}>Agregar archivo, foto o imagen</Text>
      </Tap>
    </Step>
  )
})

const explainDocuments = () =>
  showWalletInfo({
    title: '¿Qué documentos puedo agregar?',
    message:
      'Puedes adjuntar un documento o imagen de la publicación de la venta, boleta, factura, liquidación de sueldo, etc.',
    icon: 'declaration_of_funds_icon_file.svg',
  })

/**
 * The tick is kept in the form and not in this screen, so it survives a step back and is cleared
 * only when a declaration is started.
 */
export const SwornDeclarationScreen = observer(function SwornDeclarationScreen() {
  const {isSworn, toggleSworn} = declarationForm()
  const confirm = useBusyGuard(sendDeclaration)
  // Logs a click for ticking and for unticking alike.
  const toggle = () => {
    logDeclarationClick('checkbox_clic', 27, 'checkbox_declaracion')
    toggleSworn()
  }
  return (
    <Step
      title="Declaración jurada"
      step={3}
      heading="Confirma la declaración"
      bottom={<OrvelButton label="Confirmar" wide onPressed={isSworn ? confirm : null} />}
    >
      <Text style={bodyTextStyle16(kitGreyText)}>
        Declaro asumir integral responsabilidad por la veracidad de la información entregada en este documento y señalo
        expresamente que dichos fondos tienen su origen en actividades lícitas.
      </Text>
      <AcceptanceRow isAccepted={isSworn} onToggle={toggle} text="Declaro que la información ingresada es verídica" />
    </Step>
  )
})

/**
 * `add` follows `file` in the style list of the row for adding, so its height and its dashed
 * border win over those of a file. `stretch` gives a file name the remaining width, which keeps
 * the text for deleting visible beside a long name.
 */
const styles = StyleSheet.create({
  page: {rowGap: 20},
  bottom: {rowGap: 12},
  amount: {
    alignSelf: 'flex-start',
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 18,
    backgroundColor: kitBannerBlue,
  },
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  file: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  add: {minHeight: 72, justifyContent: 'center', borderStyle: 'dashed', borderColor: kitOptionBorder},
  stretch: {flex: 1},
})
