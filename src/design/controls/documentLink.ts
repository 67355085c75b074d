import {showAlert} from '../dialogs'

/**
 * Returns the props of an `InlineLink` to a document. Without a URL, a tap shows a message that the document is
 * missing.
 */
export const documentLink = (link: string | undefined) => (link ? {link} : {onPress: tellNoDocument})

export const tellNoDocument = () =>
  showAlert({
    kind: 'error',
    message: 'No pudimos abrir el documento. Inténtalo más tarde.',
    primaryLabel: 'Entendido',
  })
