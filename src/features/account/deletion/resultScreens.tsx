/*
 * Shows the two outcomes of a deletion that have their own page. After a success the page clears
 * the user's data and signs out by itself; after a refusal it shows the reason and, for some
 * users, a button to call support.
 */
import {useEffect} from 'react'
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {callSupport} from '@/network/support'
import {forgetUser} from '@/session/appState'
import {leaveService, signOutLocally} from '@/session/home'
import {openPayments} from '@/session/payments/openPayments'
import {TextLink} from '../TextLink'
import {logContactCentreCall} from './deletionEvents'

/**
 * Time to read the farewell before the sign-out, in milliseconds.
 */
const farewellMs = 5000

export function AccountDeletedScreen() {
  useEffect(() => {
    // Deletes the data before the farewell ends, because the user may close the app earlier.
    void openPayments().forget()
    void forgetUser()
    const timer = setTimeout(signOutLocally, farewellMs)
    // If the page goes away earlier, the pending sign-out is dropped, while the deletion of the
    // data goes on.
    return () => clearTimeout(timer)
  }, [])
  return (
    <PicturePage
      {...page}
      picture="img_delete_account_ok.svg"
      title="¡Te vamos a extrañar!"
      text="Recuerda que siempre puedes volver a usar app Orvel y disfrutar de nuestros beneficios y descuentos."
    />
  )
}

/**
 * The deletion form fills these in when it opens the route.
 */
type AccountNotDeletedProps = {route: {params: {message: string; canCall: boolean}}}

export function AccountNotDeletedScreen({route}: AccountNotDeletedProps) {
  const {message, canCall} = route.params
  return (
    <PicturePage
      {...page}
      picture="img_cant_delete_account_with_wallet.svg"
      title="Tu cuenta no pudo ser eliminada"
      text={message}
      action={<TextLink text="Salir" onPress={leaveService} />}
      bottom={canCall && <OrvelButton label="Llamar ahora" wide onPressed={callContactCentreAfterRefusal} />}
    />
  )
}

function callContactCentreAfterRefusal() {
  logContactCentreCall()
  return callSupport()
}

const page = {stays: true, pictureSize: 230, titleSize: 32}
