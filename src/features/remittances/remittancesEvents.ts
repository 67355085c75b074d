import {firebaseGenericTag, type TagParameters} from '@/platform/analytics'

/** Logs that a button was pressed. Sending money has the funnel "remTrx", past transfers have "remVer". */
export const tagRemittanceButton = (componentName: string, funnel = 'remTrx', more: TagParameters = {}) =>
  firebaseGenericTag('boton_clic', {id: 28, funnel_nombre: funnel, componenteUi_nombre: componentName, ...more})
