/*
 * Checks how dialogs close: what their promise returns, which actions run and in what order. Each
 * test opens a dialog on a fresh page, closes it by a button or by the route, and then awaits the
 * answer.
 */
import {act, screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {beforeEach, expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {showAlert, showConfirm, showMessage} from './dialogs'
import {closeRoute} from './navigation'

const user = userEvent.setup()
const press = (name: string) => user.click(screen.getByRole('button', {name}))

beforeEach(() => showPage())

/**
 * Opens a dialog and waits until it is drawn, but not until it is answered. The promise is
 * returned inside an object, because an async function that returned it directly would wait for
 * the answer, and the test could never press a button.
 */
async function open<T>(show: () => Promise<T>) {
  let answer!: Promise<T>
  await act(async () => void (answer = show()))
  return {answer}
}

test('a button closes its dialog before its action runs, so that a screen opened by the action stays open', async () => {
  const {answer} = await open(() =>
    showConfirm({
      title: '¿Quieres salir?',
      primaryLabel: 'Salir',
      onPrimary: () => showMessage({message: 'Hasta pronto', primaryLabel: 'Aceptar'}),
    }),
  )
  await press('Salir')
  expect(await answer).toBe('primary')
  expect(screen.queryByText('¿Quieres salir?')).toBeNull()
  // The message was opened by the action of the first dialog, so it must outlast the closing of
  // that dialog.
  expect(screen.getByText('Hasta pronto')).toBeTruthy()
})

test('closing a dialog with the system back returns `undefined` and runs no action', async () => {
  const onPrimary = vi.fn()
  const {answer} = await open(() => showAlert({title: 'Error', primaryLabel: 'Aceptar', onPrimary}))
  await act(async () => closeRoute())
  expect(await answer).toBeUndefined()
  expect(onPrimary).not.toHaveBeenCalled()
})

test('buttons without a label are not shown; the close button closes the dialog and then runs `onClose`', async () => {
  const onClose = vi.fn()
  const {answer} = await open(() => showMessage({message: 'Listo', showCloseButton: true, onClose}))
  // The one button left is the close button, as neither label was given.
  expect(screen.getAllByRole('button')).toHaveLength(1)
  await press('Cerrar')
  expect(await answer).toBeUndefined()
  expect(onClose).toHaveBeenCalledOnce()
})
