import {AmplitudService} from '@/platform/analytics'

/** Every handler tells by its name which flow a code has opened. */
export const logScanResult = (flow: string) =>
  AmplitudService.logEvent('respuestaEscanerHomeApp', {respuesta_escaner_home: flow})
