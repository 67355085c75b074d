/*
 * Builds the receipt layout that different kinds of movement share. ReceiptPage draws the screen
 * with a card for picture, headline and amount, puts the caller's rows inside that card and the
 * caller's buttons at the bottom. TransferRows supplies the usual rows for money moved between two
 * accounts, and ReceiptNotice a coloured line with an icon. Nothing here keeps state; only the
 * e-mail address is read from the current user's data, the rest arrives as props.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitCardBorder, kitDisabledFill, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, boldTextStyle, titleTextStyle24, struckThrough} from '@/design/text'
import {userDataState} from '@/session/appState'
import {formatDateAndTime} from '@/values/dates'
import type {AnyText} from '@/values/records'
import {pesos} from '@/values/thousands'
import type {WalletMovement} from '../walletData'

/* Common parts of the receipts of all movements. */

type ReceiptPageProps = {
  title?: string
  picture: string
  /** For example "Retiro realizado". */
  headline: AnyText
  /**
   * Only the amount is needed, so both a full WalletMovement and the smaller TransferFacts fit.
   */
  movement: Pick<WalletMovement, 'transaccionMonto'>
  /**
   * Strikes the amount through; the rest of the receipt stays as it is.
   */
  isVoid?: boolean
  /** Background pictures of the whole receipt, and of its head. */
  texture?: string
  headTexture?: string
  /** The back end sends a copy by e-mail. */
  isMailed?: boolean
  onBack?: () => unknown
  hasBack?: boolean
  /**
   * Stacked in the bottom area of the screen, outside the card.
   */
  buttons: ReactNode
  children: ReactNode
}

/**
 * The mail text is shown unless isMailed is exactly false: an undefined value, as showReceipt may
 * pass on, takes the default true.
 */
export function ReceiptPage({
  title,
  picture,
  headline,
  movement,
  isVoid,
  texture,
  headTexture,
  isMailed = true,
  onBack,
  hasBack,
  buttons,
  children,
}: ReceiptPageProps) {
  return (
    <Screen
      title={title}
      onBack={onBack}
      hasBack={hasBack}
      margin={16}
      background={kitDisabledFill}
      bottom={<View style={styles.buttons}>{buttons}</View>}
    >
      <View style={styles.card}>
        <Texture name={texture} />
        <View style={styles.top}>
          <View style={styles.head}>
            <Texture name={headTexture} />
            <Picture name={picture} width={48} height={48} />
            <Heading size={16} weight={400} color={kitGreyText} style={styles.headline}>
              {headline}
            </Heading>
          </View>
          <Text style={[titleTextStyle24(kitNavyText), isVoid && struckThrough]}>
            {pesos(movement.transaccionMonto)}
          </Text>
        </View>
        {children}
      </View>
      {isMailed && (
        <Text style={[bodyTextStyle14(kitGreyText), styles.mail]}>
          {'Te hemos enviado una copia del comprobante a tu correo '}
          <Text style={boldTextStyle(kitNavyText)}>{userDataState.current.usuario.mail}</Text>
        </Text>
      )}
    </Screen>
  )
}

/**
 * Draws nothing without a name. The layer is positioned absolutely and fills its parent, so it
 * takes no space in the layout, and it must be the first child for the later content to lie above
 * it.
 */
const Texture = ({name}: {name?: string}) =>
  name && (
    <View style={styles.texture}>
      <Picture name={name} width="100%" height="100%" fit="cover" />
    </View>
  )

/**
 * The template combines two sides with three parts into six keys, such as desdeSubTitulo, and
 * tipoMovimiento is the seventh.
 */
type GlossKey = `${'desde' | 'hacia'}${'Titulo' | 'SubTitulo' | 'Detalle'}` | 'tipoMovimiento'

/** The data of a receipt for money that has moved between two accounts. */
export type TransferFacts = Pick<WalletMovement, 'transaccionMonto' | 'transaccionCodigoAutorizacion'> & {
  /** A text is shown as the back end formats it. */
  transaccionFechaDatetime: Date | string | undefined
  /**
   * All keys must be present, though their values may be any AnyText.
   */
  glosa: Record<GlossKey, AnyText>
}

type TransferRowsProps = {
  movement: TransferFacts
  /** The side to leave out, because it means nothing to the user. */
  hides?: 'from' | 'to'
  comment?: AnyText
}

/** Origin, destination, kind, date and comment of a movement. */
export function TransferRows({movement, hides, comment}: TransferRowsProps) {
  // The date has three cases in the row below: a Date is formatted here, a string is shown
  // unchanged, and undefined becomes a dash. The transaction number gets the same dash when it is
  // null or undefined, but an empty string would stay empty.
  const {glosa, transaccionFechaDatetime: date} = movement
  return (
    <>
      {hides !== 'from' && (
        <DetailRow label="Desde" value={glosa.desdeTitulo} more={[glosa.desdeSubTitulo, glosa.desdeDetalle]} />
      )}
      {hides !== 'to' && (
        <DetailRow label="Hacia" value={glosa.haciaTitulo} more={[glosa.haciaSubTitulo, glosa.haciaDetalle]} />
      )}
      <DetailRow label="Tipo de movimiento" value={glosa.tipoMovimiento} />
      <DetailRow label="Nº transacción" value={movement.transaccionCodigoAutorizacion ?? '—'} />
      <DetailRow label="Fecha" value={date instanceof Date ? formatDateAndTime(date) : (date ?? '—')} />
      {!!comment && <Text style={[bodyTextStyle14(kitGreyText), styles.comment]}>“{comment}“</Text>}
    </>
  )
}

/**
 * The ground is the background colour. The text takes the remaining width, so a long one wraps
 * beside the icon.
 */
export function ReceiptNotice({icon, text, ground}: {icon: string; text: AnyText; ground: string}) {
  return (
    <View style={[styles.notice, {backgroundColor: ground}]}>
      <Picture name={icon} width={22} height={22} />
      <Text style={[bodyTextStyle14(kitNavyText), styles.noticeText]}>{text}</Text>
    </View>
  )
}

/**
 * The negative margin of head cancels the horizontal padding of card, so the two values of 20 must
 * change together. The hidden overflow of card cuts the textures off at its rounded corners.
 */
const styles = StyleSheet.create({
  card: {
    paddingHorizontal: 20,
    paddingBottom: 12,
    borderRadius: 32,
    overflow: 'hidden',
    backgroundColor: kitWhite,
  },
  texture: {position: 'absolute', top: 0, left: 0, right: 0, bottom: 0, opacity: 0.4},
  top: {alignItems: 'center', marginBottom: 20},
  // As wide as the card.
  head: {alignSelf: 'stretch', alignItems: 'center', rowGap: 8, marginHorizontal: -20, padding: 20, paddingTop: 28},
  headline: {textAlign: 'center'},
  notice: {flexDirection: 'row', alignItems: 'center', columnGap: 10, marginBottom: 16, padding: 14, borderRadius: 12},
  noticeText: {flex: 1},
  comment: {paddingVertical: 14, borderTopWidth: 1, borderColor: kitCardBorder},
  mail: {marginTop: 20, paddingHorizontal: 12, textAlign: 'center'},
  buttons: {rowGap: 12},
})
