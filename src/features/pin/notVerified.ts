/** Shown when the user can't wait for the identity check. The wallet continues it. */
export const stillValidating = {
  picture: 'timeout_transaction.svg',
  title: 'Estamos validando tu identidad',
  text: 'Este proceso podría tardar más de lo esperado. Te notificaremos cuando esté listo',
}

/** Shown when the user could not be recognised on their pictures. */
export const notVerified = {
  title: '¡No hemos podido verificar tus datos!',
  message:
    'Busca un lugar con luz para  tomar  una foto nítida y clara. Ten ojo al encuadrar para que podamos identificarte.',
}
