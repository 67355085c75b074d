import {StyleSheet, Text} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {kitGreyText} from '../../../design/palette'
import {ask} from '../../../design/questions'
import {buildTextStyle} from '../../../design/text'
import {formatDateAndTime} from '../../../values/dates'
import type {WalletMovement} from '../walletData'
import {DetailRow, ReceiptPage, SideRows} from './receiptParts'

type Receipt = {
  /** What has happened to the money: "Transferencia realizada". */
  headline: string
  /** Of the button above "Volver al inicio". */
  label: string
  movement: ReceiptMovement
  picture?: string
  isMailed?: boolean
  showsComment?: boolean
}

type ReceiptMovement = Pick<WalletMovement, 'transaccionMonto' | 'transaccionCodigoAutorizacion'> & {
  /** A text is shown as it came. */
  transaccionFechaDatetime: Date | string
  glosa: Pick<
    WalletMovement['glosa'],
    | 'desdeTitulo'
    | 'desdeSubTitulo'
    | 'desdeDetalle'
    | 'haciaTitulo'
    | 'haciaSubTitulo'
    | 'haciaDetalle'
    | 'tipoMovimiento'
  > & {comentario?: string}
}

type Way = 'other' | 'home' | 'back'

/** What has just moved money, and which way the person leaves it; nothing when something else has led them away. */
export const showReceipt = (receipt: Receipt) =>
  ask<Way>(answer => <ReceiptOfNow receipt={receipt} onAnswer={answer} />, 'page').answered

type ReceiptOfNowProps = {receipt: Receipt; onAnswer: (way: Way) => void}

function ReceiptOfNow({receipt, onAnswer}: ReceiptOfNowProps) {
  const {headline, label, movement, picture = 'lib/assets/state_success.png', isMailed, showsComment} = receipt
  const {glosa, transaccionFechaDatetime: date} = movement
  return (
    <ReceiptPage
      title="Comprobante"
      picture={picture}
      headline={headline}
      movement={movement}
      isMailed={isMailed}
      onBack={() => onAnswer('back')}
      buttons={
        <>
          <OrvelButton label={label} wide style={OrvelButtonStyle.outlined} onPressed={() => onAnswer('other')} />
          <OrvelButton label="Volver al inicio" wide onPressed={() => onAnswer('home')} />
        </>
      }
    >
      <SideRows
        from={[glosa.desdeTitulo, glosa.desdeSubTitulo, glosa.desdeDetalle]}
        to={[glosa.haciaTitulo, glosa.haciaSubTitulo, glosa.haciaDetalle]}
      />
      <DetailRow label="Tipo de movimiento" value={glosa.tipoMovimiento} />
      <DetailRow label="Nº transacción" value={movement.transaccionCodigoAutorizacion} />
      <DetailRow label="Fecha" value={typeof date === 'string' ? date : formatDateAndTime(date)} />
      {showsComment && !!glosa.comentario && (
        <Text style={[buildTextStyle({color: kitGreyText, size: 14}), styles.comment]}>{`“${glosa.comentario}“`}</Text>
      )}
    </ReceiptPage>
  )
}

const styles = StyleSheet.create({comment: {paddingVertical: 14}})
