/** What is said of a check that takes longer than anybody wants to wait; it goes on without us. */
export const stillValidating = {
  picture: 'timeout_transaction.svg',
  title: 'Estamos validando tu identidad',
  text: 'Este proceso podría tardar más de lo esperado. Te notificaremos cuando esté listo',
}

/** What is said of pictures with which nobody could be recognised. */
export const notVerified = {
  title: '¡No hemos podido verificar tus datos!',
  message:
    'Busca un lugar con luz para  tomar  una foto nítida y clara. Ten ojo al encuadrar para que podamos identificarte.',
}
