import {showAlert} from '@/design/dialogs'
import {leaveService} from '@/session/home'

export const tellNoAnswer = () =>
  showAlert({
    kind: 'error',
    title: 'Ups ¡Hemos tenido un problema!',
    message: 'Hemos tenido un error inesperado. Intentaremos cargar nuevamente la página',
    primaryLabel: 'Entendido',
  })

/** Shows an error and leaves parking. Called when a request has failed without which parking can't continue. */
export async function leaveParking(): Promise<void> {
  await tellNoAnswer()
  await leaveService()
}
