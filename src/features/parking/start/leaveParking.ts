import {showAlert} from '@/design/dialogs'
import {leaveService} from '@/session/home'

export const tellNoAnswer = () =>
  showAlert({
    kind: 'error',
    title: 'Ups ¡Hemos tenido un problema!',
    message: 'Hemos tenido un error inesperado. Intentaremos cargar nuevamente la página',
    primaryLabel: 'Entendido',
  })

/** For requests without whose response parking can't continue: shows an error and leaves the service. */
export async function leaveParking(): Promise<void> {
  await tellNoAnswer()
  await leaveService()
}
