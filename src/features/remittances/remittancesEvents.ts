import {firebaseGenericTag, type Properties} from '@/platform/analytics'

/** A button was pressed. Sending money is the funnel "remTrx", looking at what was sent "remVer". */
export const tagRemittanceButton = (componentName: string, funnel = 'remTrx', more: Properties = {}) =>
  firebaseGenericTag('boton_clic', {id: 28, funnel_nombre: funnel, componenteUi_nombre: componentName, ...more})
