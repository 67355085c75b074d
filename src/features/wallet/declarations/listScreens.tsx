/*
 * Shows the declarations that are still due and introduces the one the user picks. The list comes
 * from `dueDeclarations()` and is split into pending and rejected ones, each drawn as a card. A
 * card passes its whole declaration to the notice as a route parameter; the notice explains it,
 * starts the form with it and opens the first step. From there on the form, and no longer the
 * route, carries the declaration.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Loaded} from '@/design/loading/Loaded'
import {useFresh} from '@/design/loading/useLoadable'
import {Badge} from '@/design/notices/Badge'
import {Nothing} from '@/design/notices/Nothing'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {
  errorGround,
  kitBannerBlue,
  kitBlue,
  kitCardBorder,
  kitErrorRed,
  kitGreyText,
  kitNavyText,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, boldTextStyle, captionTextStyle12, mediumTextStyle, titleTextStyle16} from '@/design/text'
import {useNeeded} from '@/design/useNeeded'
import {AppConfig} from '@/network/endpoints'
import {rendered} from '@/values/records'
import {pesos} from '@/values/thousands'
import {capitalise} from '@/values/words'
import {waitingAmber} from '../colors'
import {wallet} from '../WalletStore'
import {dateOf, daysLeft} from './daysLeft'
import {declarationForm} from './DeclarationForm'
import {logDeclarationClick, logDeclarationView} from './declarationEvents'
import {dueDeclarations, type FundsDeclaration} from './declarationsApi'

/**
 * The prompt for contact data depends on the wallet's home data and stands outside `Loaded`, so it
 * can appear even if the declarations fail to load. An empty list is a result of its own and gets
 * the picture for nothing due.
 */
export const DeclarationsScreen = observer(function DeclarationsScreen() {
  const due = dueDeclarations()
  useFresh(due.load)
  return (
    <Screen hasSystemBack={false} contentStyle={styles.page}>
      <Heading size={24}>Completa tus declaraciones</Heading>
      {wallet().home?.usuario.actualizacionDatosNormativo.requiereActualizar && <ContactDataPrompt />}
      <Loaded of={due} title="Error en los datos" text="Intenta nuevamente">
        {known => (known.length ? <Sections due={known} /> : <NothingDue />)}
      </Loaded>
      <View style={styles.help}>
        <Picture name="info_circle_filled.svg" width={20} height={20} />
        <Text style={[bodyTextStyle14(kitGreyText), styles.stretch]}>
          {'Si tienes dudas comunícate con nosotros '}
          <Text style={mediumTextStyle(kitNavyText)}>{AppConfig.complianceMail}</Text>
        </Text>
      </View>
    </Screen>
  )
})

/**
 * A declaration without `isReintentado` counts as pending. The two filters are opposites, so each
 * declaration appears in exactly one section.
 */
const Sections = ({due}: {due: FundsDeclaration[]}) => (
  <>
    <Section
      label="Pendientes"
      color={waitingAmber}
      text="Evita el cierre de tu cuenta. Tienes 15 días corridos desde la fecha de tu abono para completar tus declaraciones."
      declarations={due.filter(({isReintentado}) => !isReintentado)}
    />
    <Section
      label="Rechazadas"
      color={kitErrorRed}
      text="Evita el cierre de tu cuenta. Tienes 15 días corridos desde la fecha de rechazo de tu declaración para completar tus declaraciones."
      declarations={due.filter(({isReintentado}) => isReintentado)}
    />
  </>
)

const NothingDue = () => <Nothing picture="declaration_form_icon.svg" title="No tienes declaraciones pendientes" />

const ContactDataPrompt = () => (
  <View style={styles.section}>
    <Text style={titleTextStyle16(kitNavyText)}>Actualización de datos</Text>
    <View style={styles.card}>
      <View style={styles.stretch}>
        <Text style={mediumTextStyle(kitNavyText)}>Actualiza tus datos de contacto</Text>
        <Text style={captionTextStyle12(kitGreyText)}>{'Necesitamos tener tus datos de\ncontacto actualizados'}</Text>
      </View>
      <TextButton text="Actualizar" onPress={() => openRoute('/orvelpay/datos/editar')} />
    </View>
  </View>
)

type SectionProps = {label: string; color: string; text: string; declarations: FundsDeclaration[]}

/**
 * An empty section disappears with its heading and its warning, so a user with only rejected
 * declarations reads nothing about pending ones.
 */
function Section({label, color, text, declarations}: SectionProps) {
  if (!declarations.length) return null
  return (
    <View style={styles.section}>
      <View style={styles.line}>
        <Heading size={16}>Declaraciones</Heading>
        <Badge text={label} color={color} />
      </View>
      <Text style={bodyTextStyle14(kitGreyText)}>{text}</Text>
      {declarations.map(declaration => (
        <DeclarationCard key={declaration.formularioId} declaration={declaration} />
      ))}
    </View>
  )
}

/**
 * Every value but the ids may be missing, and the card has to remain usable then: it shows a dash
 * for the amount, says that the deadline is unknown and still offers the button.
 */
function DeclarationCard({declaration}: {declaration: FundsDeclaration}) {
  const {origenTitulo, monto, fechaVencimientoEpoch, fechaCreacionEpoch, isReintentado} = declaration
  const left = fechaVencimientoEpoch === undefined ? undefined : daysLeft(fechaVencimientoEpoch)
  // Only 1 takes the singular: '1 día restante', but '0 días restantes'.
  const deadline =
    left === undefined ? 'plazo desconocido' : `${left}${left === 1 ? ' día restante' : ' días restantes'}`
  // A rejected declaration shows when it was created and a pending one when it is due. The days
  // left count towards the due date in both cases.
  const date = isReintentado ? fechaCreacionEpoch : fechaVencimientoEpoch
  // The deadline is grey from 5 days upwards, and red for 4 or fewer and for an unknown one. A
  // missing date becomes an empty array, which `flat` removes, so the line doesn't begin with a
  // lone dash.
  return (
    <View style={styles.card}>
      <View style={styles.stretch}>
        <Text numberOfLines={1} style={mediumTextStyle(kitNavyText)}>
          {origenTitulo}
        </Text>
        <Text style={captionTextStyle12(kitGreyText)}>
          {`Monto a declarar: ${monto === undefined ? '—' : pesos(monto)}`}
        </Text>
        <Text style={captionTextStyle12(left !== undefined && left >= 5 ? kitGreyText : kitErrorRed)}>
          {capitalise([date === undefined ? [] : dateOf(date), deadline].flat().join(' - '))}
        </Text>
      </View>
      <TextButton text="Declarar" onPress={() => openRoute('/orvelpay/declaraciones/aviso', {declaration})} />
    </View>
  )
}

const TextButton = ({text, onPress}: {text: string; onPress: () => unknown}) => (
  <Tap onPress={onPress}>
    <Text style={mediumTextStyle(kitBlue)}>{text}</Text>
  </Tap>
)

type NoticeParams = {route: {params: {declaration: FundsDeclaration}}}

/** Explains a declaration, and why an earlier one was rejected. */
export function DeclarationNoticeScreen({route: {params}}: NoticeParams) {
  const {declaration} = params
  const {monto, isReintentado, correccionTipo, correccionMsg, fechaCreacionEpoch} = declaration
  const due = dueDeclarations().value
  // Passes `true` while no list is known, so that the notice isn't taken for outdated before there
  // is anything to compare it with. Once there is a list, the declaration must be in it. The ids
  // are compared because a list that was loaded again consists of new objects.
  useNeeded(!due || due.some(({formularioId}) => formularioId === declaration.formularioId))
  // The space belongs to this part, so the titles read correctly with and without an amount.
  const forPesos = monto === undefined ? '' : ` por ${pesos(monto)}`
  const start = () => {
    logDeclarationClick('boton_clic', 28, 'comenzarDeclaracion')
    logDeclarationView('origin')
    // Has to come before the route opens, because the steps read the declaration from the form. It
    // also discards what was entered in an earlier attempt, even for the same declaration.
    declarationForm().start(declaration)
    openRoute('/orvelpay/declaraciones/origen')
  }
  // The reason for a rejection is shown only for a declaration that has to be sent again. Its two
  // texts are put in lower case before the first letter is raised, so other capitals in them, such
  // as those of names, are lost. The date of the deposit is left out of the sentence if it is
  // unknown, and the full stop remains.
  return (
    <PicturePage
      picture={isReintentado ? 'paper_error_icon.svg' : 'declaration_form_icon.svg'}
      hasCross
      title={isReintentado ? `Tu declaración${forPesos} fue rechazada` : `Tienes una declaración${forPesos}`}
      text={
        <>
          En cumplimiento de la normativa chilena, debes declarar el origen de tu abono
          {fechaCreacionEpoch !== undefined && (
            <>
              {' recibido el '}
              <Text style={titleTextStyle16(kitNavyText)}>{dateOf(fechaCreacionEpoch)}</Text>
            </>
          )}
          .
        </>
      }
      bottom={<OrvelButton label="Comenzar" wide onPressed={start} />}
    >
      {isReintentado && (
        <View style={styles.reason}>
          <Picture name="close_circle_red.svg" width={24} height={24} />
          <View style={styles.stretch}>
            <Text style={boldTextStyle(kitNavyText)}>{capitalise(rendered(correccionTipo).toLowerCase())}</Text>
            <Text style={bodyTextStyle14(kitNavyText)}>{capitalise(rendered(correccionMsg).toLowerCase())}</Text>
          </View>
        </View>
      )}
      <Text style={[bodyTextStyle14(kitGreyText), styles.note]}>
        Tienes un plazo de 15 días, de lo contrario debemos bloquear tu cuenta.
      </Text>
    </PicturePage>
  )
}

/**
 * `stretch` takes the width that the icon or button beside it leaves, so a long title is cut off
 * after one line and doesn't push the button out of the card.
 */
const styles = StyleSheet.create({
  page: {rowGap: 28},
  section: {rowGap: 12},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  card: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  stretch: {flex: 1, rowGap: 2},
  help: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
  reason: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    columnGap: 12,
    marginTop: 24,
    padding: 16,
    borderRadius: 12,
    backgroundColor: errorGround,
  },
  note: {marginTop: 24, textAlign: 'center'},
})
