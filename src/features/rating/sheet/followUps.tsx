/*
 * Shows the two sheets that can follow a grade: contact with the support, and an invitation for
 * friends. Both report that they were shown, wait for the user's choice and report the action
 * taken, if there was one. The caller passes in `report`, so the rating's own set of events
 * decides what is sent. A common layout draws both sheets.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {shareInvitation} from '@/design/sharing'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle16} from '@/design/text'
import {callSupport, openSupportChat} from '@/network/support'
import type {AnyText} from '@/values/records'
import type {RatingEventSet} from '../ratingEvents'
import {PaleButton} from '../PaleButton'
import type {ReferralShareData} from '../ratingApi'
import {RemoteVector} from '../RemoteVector'
import {SheetTop} from '../SheetTop'

type Report = (step: keyof RatingEventSet) => void

/** Offers a chat or a call with the support after a bad rating. */
export async function offerSupport(report: Report): Promise<void> {
  report('supportShown')
  // Closing the sheet without a choice gives `undefined`, and then neither branch runs.
  const way = await ask<'chat' | 'call'>(answer => <HelpContactSheet onChoose={answer} />, 'sheet').answered
  if (way === 'chat') {
    // Not awaited, so the event is reported at once and does not depend on how the opening of the
    // chat ends. The call below works the same way.
    void openSupportChat()
    report('supportWhatsapp')
  } else if (way === 'call') {
    void callSupport()
    report('supportCall')
  }
}

/**
 * `onChoose` also serves as the close handler, which is why its argument is optional.
 */
function HelpContactSheet({onChoose}: {onChoose: (way?: 'chat' | 'call') => void}) {
  return (
    <FollowUpSheet
      picture={<Picture name="lib/assets/svg/man_headset.svg" width={72} height={75} />}
      title="¿Necesitas ayuda?"
      underTitle={24}
      text="Para brindarte un mejor servicio, te contactaremos con un ejecutivo Orvel"
      onClose={onChoose}
    >
      <PaleButton label="Escribir por WhatsApp" onPressed={() => onChoose('chat')} />
      <OrvelButton label="Llamar a Contact Center" wide onPressed={() => onChoose('call')} />
    </FollowUpSheet>
  )
}

/** Offers to invite friends after a good rating. */
export async function inviteFriends(invitation: ReferralShareData, report: Report): Promise<void> {
  report('referralShown')
  // Uses `sheet`, which is declared further down. That is possible because this function runs on a
  // press, after `ask` has returned.
  const share = async () => {
    // If sharing rejects, the lines below do not run: the sheet stays open and no invitation is
    // reported.
    await shareInvitation(invitation.mensajeParaCompartir, 'Compartir Orvel')
    // Closed after sharing, because iOS would close the share dialog together with the sheet below it.
    sheet.close()
    report('referralInvite')
  }
  const sheet = ask(close => <InviteFriendsSheet invitation={invitation} onInvite={share} onClose={close} />, 'sheet')
  // Resolves once the sheet is closed, whether by the user or after sharing, so a caller can wait
  // for the end of the invitation.
  await sheet.answered
}

type InviteFriendsSheetProps = {invitation: ReferralShareData; onInvite: () => Promise<void>; onClose: () => void}

/**
 * Title, text and picture come from the loaded invitation, so this sheet cannot be shown before
 * that data is there.
 */
function InviteFriendsSheet({invitation, onInvite, onClose}: InviteFriendsSheetProps) {
  return (
    <FollowUpSheet
      picture={<RemoteVector url={invitation.url_imagen} size={144} />}
      title={invitation.titulo_seccion}
      text={invitation.bajada_seccion}
      onClose={onClose}
    >
      <OrvelButton label="Invitar amigos" wide onPressed={onInvite} />
    </FollowUpSheet>
  )
}

type FollowUpSheetProps = {
  picture: ReactNode
  title: string
  /** Points between title and text. */
  underTitle?: number
  text: AnyText
  onClose: () => void
  children: ReactNode
}

/**
 * The gap below the title is 16 points unless the sheet sets its own, as the support sheet does
 * with 24.
 */
function FollowUpSheet({picture, title, underTitle = 16, text, onClose, children}: FollowUpSheetProps) {
  return (
    <Sheet onClose={onClose} style={styles.sheet}>
      <SheetTop />
      <View style={styles.picture}>{picture}</View>
      <Heading size={24} style={styles.centred}>
        {title}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred, {marginTop: underTitle}]}>{text}</Text>
      <View style={styles.buttons}>{children}</View>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingTop: 20, paddingBottom: 32},
  picture: {alignItems: 'center', marginTop: 24, marginBottom: 16},
  centred: {textAlign: 'center'},
  buttons: {rowGap: 12, marginTop: 40},
})
