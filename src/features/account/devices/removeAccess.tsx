/*
 * Leads the user from the details of a linked session or connection to the question whether to
 * remove it. Both functions take the same path: log the opening, show a sheet, and go on to the
 * dialog only if the sheet was answered with `true`. The dialog gets the kind and the id of the
 * entry, and the returned promise lasts until it closes.
 */
import {ask} from '@/design/questions'
import {rendered} from '@/values/records'
import {logLinkedDevicesButtonClick} from './devicesEvents'
import {RevokeDialog} from './RevokeDialog'
import {ConnectionDetailSheet, SessionDetailSheet} from './DetailSheets'
import type {LinkedConnection, LinkedSession} from './devicesApi'

export async function showSession(session: LinkedSession) {
  logLinkedDevicesButtonClick('dispositivosVinculados')
  const sheet = ask<true>(answer => <SessionDetailSheet session={session} onAnswer={answer} />, 'sheet')
  // Closing the sheet without an answer ends here, so the second click is logged only for a user
  // who chose to go on.
  if (!(await sheet.answered)) return
  logLinkedDevicesButtonClick('cerrarSesion_dispositivosVinculados')
  await ask(close => (
    <RevokeDialog
      kind="session"
      id={session.id}
      title="¿Quieres cerrar la sesión de dispositivo?"
      text={'Se quitará el acceso a tu cuenta de\nOrvel en este navegador'}
      action="Cerrar sesión"
      onClose={close}
    />
  )).answered
}

export async function showConnection(connection: LinkedConnection) {
  const {id} = connection
  const alias = rendered(connection.alias)
  logLinkedDevicesButtonClick('conexionesVinculadas')
  const sheet = ask<true>(answer => <ConnectionDetailSheet connection={connection} onAnswer={answer} />, 'sheet')
  if (!(await sheet.answered)) return
  logLinkedDevicesButtonClick('eliminarConexion_conexionesVinculadas')
  await ask(close => (
    <RevokeDialog
      kind="connection"
      id={id}
      title={`¿Eliminar las conexiones que tienes con ${alias}?`}
      text={`Al eliminar esta conexión es posible que no puedas usar algunas funciones de ${alias}. Al eliminar esta conexión no se borra tu cuenta, tus datos personales y tu información compartida con ${alias}. Para esta solicitud ingresa o comunícate con ${alias}.`}
      action="Eliminar conexión"
      onClose={close}
    />
  )).answered
}
