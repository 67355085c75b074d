import {AmplitudService} from '@/platform/analytics'

/** Reports which flow a code has opened, by the name of its handler. */
export const logScanResult = (flow: string) =>
  AmplitudService.logEvent('respuestaEscanerHomeApp', {respuesta_escaner_home: flow})
