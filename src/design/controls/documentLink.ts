import {showAlert} from '../dialogs'

/** What an `InlineLink` to a document does. Without the document's URL it says so. */
export const documentLink = (link: string | undefined) => (link ? {link} : {onPress: tellNoDocument})

const tellNoDocument = () =>
  showAlert({
    kind: 'error',
    message: 'No pudimos cargar este documento. Inténtalo más tarde.',
    primaryLabel: 'Entendido',
  })
