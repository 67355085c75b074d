/*
 * Shows the two sheets that can end a debt look-up: one for a refusal, and one for an account
 * without a debt, which may then be saved. Both build a `LookUpSheet` inside `ask` and wait for
 * `answered`, so their callers go on only after the user has closed the sheet or pressed a button.
 * Texts from the response come first, and the fixed Spanish ones fill in where a title is empty.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle16} from '@/design/text'
import type {Refused} from '@/network/operation'
import {tagBills, tagBillsButton} from '../billEvents'
import {rendered, type AnyText} from '@/values/records'
import type {DebtQueryResult, ServiceCompany} from '../billRecords'
import {complaintOf} from '../billsApi'
import {CompanyLogo, InfoNotice} from '../parts'
import {problem, showProblem} from '../showProblem'
import {saveFoundAccounts} from '../saveFoundAccounts'
import {UserAccount} from '../UserAccount'

/** Tells that the company doesn't know the account, or that it can't be reached. */
export async function showLookUpFailure(refusal: Refused): Promise<void> {
  // Only "400" gets the picture and title for an account that wasn't found. Other codes, such as
  // the "500" that `fetchCurrentDebt` refuses, get the warning triangle and the general message. A
  // message in the refusal replaces either title, but not the picture.
  const isUnknown = refusal.code === '400'
  await ask(
    answer => (
      <LookUpSheet
        onClose={answer}
        picture={
          <Picture
            name={isUnknown ? 'not-found-account-icon.svg' : 'alert-triangle.svg'}
            width={isUnknown ? 140 : 56}
            height={isUnknown ? 112 : 56}
          />
        }
        title={refusal.message || (isUnknown ? 'No encontramos tu cuenta' : problem.message)}
        buttons={<OrvelButton label="Volver" style={OrvelButtonStyle.outlined} wide onPressed={() => answer()} />}
      >
        <Subtitle text={complaintOf(refusal).text} />
      </LookUpSheet>
    ),
    'sheet',
  ).answered
}

/** Customers of "Aguas Cordillera" often look for their bill here. */
const aguasAndinas = 'CL-S-00001'

/** Tells that there is nothing to pay, and offers to save the account for the next bill. */
export async function showAccountWithoutDebt(company: ServiceCompany, found: DebtQueryResult): Promise<void> {
  // The defaults only cover undefined values, and `?? {}` a missing message. An empty
  // `user_message` is caught later by `||` in the title.
  const {user_message = '', user_message_sub = ''} = found.message ?? {}
  // `onClose` answers without a value, so closing the sheet leaves `isSaving` undefined.
  // Everything below treats that like "No agregar".
  const isSaving = await ask<boolean>(
    answer => (
      <LookUpSheet
        onClose={answer}
        picture={<CompanyLogo url={company.logoUrl} size={56} />}
        title={user_message || 'Tu cuenta no tiene deuda'}
        buttons={
          <>
            <OrvelButton label="No agregar" style={OrvelButtonStyle.outlined} wide onPressed={() => answer(false)} />
            <OrvelButton label="Guardar cuenta" wide onPressed={() => answer(true)} />
          </>
        }
      >
        {company.serviceId === aguasAndinas ? (
          <>
            <InfoNotice text="Tu deuda podría encontrarse en Aguas Cordillera" />
            <Subtitle text="¿Quieres guardarla para próximos pagos?" />
          </>
        ) : (
          <Subtitle text={user_message_sub} />
        )}
      </LookUpSheet>
    ),
    'sheet',
  ).answered
  // Waits for the saving to end before the choice is tagged. The tag names the button that was
  // chosen, not whether the saving succeeded.
  if (isSaving) await saveFoundAccounts([UserAccount.found(found)], showProblem)
  const choice = isSaving ? 'Guardar cuenta' : 'No agregar'
  tagBills('modal_confirmacion_clic', 'pagCueAgrCueCat', `pagCueAgrCueCat_[${choice}]`, 19)
  const isAguasAndinas = isSaving ? company.serviceId === aguasAndinas : /aguas andinas/i.test(company.name)
  if (isAguasAndinas) {
    tagBillsButton('pagCueAgrCueCat', `pagCue_AguasAndina_${isSaving ? 'Guardar' : 'NoGuardar'}_SD`)
  }
}

/**
 * `title` and the texts may come from the response as `AnyText`, so the sheet passes the title
 * through `rendered` where a label is needed.
 */
type LookUpSheetProps = {
  onClose: () => void
  picture: ReactNode
  title: AnyText
  buttons: ReactNode
  children: ReactNode
}

/**
 * Callers give the parts that differ. `children` stand between title and buttons as direct items
 * of the sheet, so each gets the sheet's gap, even when they come in a fragment.
 */
const LookUpSheet = ({onClose, picture, title, buttons, children}: LookUpSheetProps) => (
  <Sheet onClose={onClose} label={rendered(title)} radius={24} stays style={styles.sheet}>
    <View style={styles.close}>
      <CloseControl onPress={onClose} on="sheet" />
    </View>
    {picture}
    <Heading size={24} style={styles.centred}>
      {title}
    </Heading>
    {children}
    <View style={styles.buttons}>{buttons}</View>
  </Sheet>
)

/**
 * Draws nothing for an empty text, as an empty `Text` would still take up a line and a gap of 16
 * in the sheet.
 */
const Subtitle = ({text}: {text: AnyText}) =>
  !!text && <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{text}</Text>

/**
 * The sheet centres its items, so the close control and the buttons need their own `alignSelf`;
 * without `stretch`, the buttons' container would shrink to its content.
 */
const styles = StyleSheet.create({
  sheet: {alignItems: 'center', rowGap: 16, paddingHorizontal: 24, paddingTop: 20, paddingBottom: 32},
  close: {alignSelf: 'flex-end'},
  centred: {textAlign: 'center'},
  buttons: {alignSelf: 'stretch', rowGap: 12, marginTop: 16},
})
