/*
 * Supplies the section for everything that opens over the page: alerts, confirmations, messages,
 * sheets and the waiting indicator. The exhibits are buttons, and nothing is opened until one is
 * pressed. Most are made by opener, which pairs a label with the function to run. The sheets go
 * through ask, whose render function receives an answer callback used both for closing the sheet
 * and for its button.
 */
import {Text, View} from 'react-native'
import {AlertBody} from '@/design/notices/AlertBody'
import {showAlert, showConfirm, showMessage} from '@/design/dialogs'
import type {AlertType} from '@/values/enumerations'
import {OrvelButton} from '@/design/OrvelButton'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {showCouponNotApplicableModal} from '@/design/purchases/showCouponNotApplicableModal'
import {buildTextStyle} from '@/design/text'
import {showWaiting} from '@/design/waiting'
import type {Exhibits} from './exhibits'

/**
 * The type rejects a misspelled kind, but a kind added to AlertType does not appear here until it
 * is listed.
 */
const kinds: AlertType[] = ['error', 'info', 'prompt', 'success']

/**
 * Returns a component and not an element, which is what lets the result stand as a value in an
 * Exhibits record. Whatever open returns, a promise or a timer id, is not used here.
 */
const opener = (label: string, open: () => unknown) => () => (
  <OrvelButton size="normal" label={label} onPressed={open} />
)

/**
 * In the showWaiting exhibit the call inside setTimeout is deliberate: showWaiting runs at the
 * press and returns a function, which the timer runs 2000 ms later. Passing showWaiting itself
 * would start the waiting after two seconds and drop the function that ends it.
 */
export const dialogs: Exhibits = {
  // Title, message and labels are the same for each kind, so any difference between the alerts
  // comes from kind alone.
  showAlert: () => (
    <View style={{flexDirection: 'row', flexWrap: 'wrap', gap: 8}}>
      {kinds.map(kind => (
        <OrvelButton
          key={kind}
          size="normal"
          label={kind}
          onPressed={() =>
            showAlert({
              kind,
              title: 'No pudimos obtener los datos',
              message: 'Revisa tu conexión y vuelve a intentarlo',
              primaryLabel: 'Reintentar',
              secondaryLabel: 'Salir',
            })
          }
        />
      ))}
    </View>
  ),
  showConfirm: opener('¿Quieres salir?', () =>
    showConfirm({
      title: '¿Quieres salir de Cobro QR?',
      primaryLabel: 'Salir',
      secondaryLabel: 'Cancelar',
      showCloseButton: true,
    }),
  ),
  showMessage: opener('Un mensaje', () => showMessage({message: 'Tu clave cambió.', primaryLabel: 'Aceptar'})),
  showCouponNotApplicableModal: opener('Un cupón', showCouponNotApplicableModal),
  Sheet: opener('Una hoja', () =>
    ask(
      answer => (
        <Sheet onClose={answer} hasHandle style={{padding: 24, rowGap: 24}}>
          <SheetHeader title="Una hoja" />
          <Text style={buildTextStyle()}>Sube desde el borde y es tan alta como su contenido.</Text>
          <OrvelButton label="Entendido" wide onPressed={() => answer()} />
        </Sheet>
      ),
      'sheet',
    ),
  ),
  AlertBody: opener('Un error en una hoja', () =>
    ask(
      answer => (
        <Sheet onClose={answer} style={{padding: 24}}>
          <AlertBody title="No pudimos obtener los datos" message="Revisa tu conexión y vuelve a intentarlo" />
          <OrvelButton label="Entendido" wide onPressed={() => answer()} />
        </Sheet>
      ),
      'sheet',
    ),
  ),
  showWaiting: opener('Dos segundos', () => setTimeout(showWaiting(), 2000)),
}
