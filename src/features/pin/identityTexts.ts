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

type Rejection = {title: string; message: string; canRetry?: boolean; event?: string}

/** By the code with which the wallet refuses an identity check. */
export const rejections: Partial<Record<string, Rejection>> = {
  '001': {
    title: '¡No hemos podido validar tus datos!',
    message: 'Algo ha salido mal, tu cédula de identidad no se encuentra vigente',
    event: 'billetera_validacion_nok_ci_no_vigente',
  },
  '002': {
    title: 'No hemos podido  activar tu cuenta Orvel Pay',
    message: 'Para mayor información, contáctanos.',
  },
  '003': {
    title: '¡No hemos podido activar tu cuenta Orvel Pay!',
    message: 'Recuerda que para abrir una cuenta en Billetera Dravi debes ser mayor de edad',
    event: 'billetera_validacion_nok_menor_edad',
  },
  '004': {
    title: '¡No hemos podido verificar tus datos!',
    message:
      'Busca un lugar con luz para que tomes una foto nítida y clara. Ten ojo al encuadrar para que podamos identificarte.',
    canRetry: true,
  },
}

/** Returns the reason for a refused identity check. */
export const whyRejected = ({rejection, message}: {rejection: string; message: string}): string =>
  message || (rejections[rejection] ?? notVerified).message
