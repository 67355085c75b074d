/** What is said of pictures with which nobody could be recognised. */
export const notVerified = {
  title: '¡No hemos podido verificar tus datos!',
  message:
    'Busca un lugar con luz para  tomar  una foto nítida y clara. Ten ojo al encuadrar para que podamos identificarte.',
}
