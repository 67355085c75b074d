import {day} from '../server/dates'
import {picture} from '../server/links'
import type {Mission} from './records'

type Progress = Pick<Mission, 'estadoMision' | 'metas' | 'recompensaMision'>

export function missionsOfAna(now: number): Mission[] {
  const mission = (code: string, icon: string, title: string, text: string, progress: Progress): Mission => ({
    codigoMision: code,
    codigoTipoMision: 'MISION_001',
    tituloMision: title,
    descripcionPromocion: text,
    descripcionPromocionLarga: `${text}. Las compras cuentan cuando pagas con app Orvel.`,
    codigoImagen: picture(icon),
    codigoImagenGrande: picture(icon),
    fechaInicio: new Date(now - 10 * day).toISOString(),
    fechaFin: new Date(now + (progress.estadoMision === 'COMPLETADA' ? -1 : 20) * day).toISOString(),
    periodoComprasHoras: 0,
    ...progress,
  })
  return [
    mission('MIS301', 'fuel', 'Carga 3 veces', 'Completa tres cargas de combustible este mes', {
      estadoMision: 'EN_PROGRESO',
      metas: [{tipo: 'COMBUSTIBLE', cantidadMeta: 3, cantidadAcumulada: 2}],
      recompensaMision: '500 puntos Brio',
    }),
    mission('MIS302', 'coffee', 'Prueba el café', 'Compra dos cafés en Tindra', {
      estadoMision: 'DISPONIBLE',
      metas: [{tipo: 'TIENDA', cantidadMeta: 2, cantidadAcumulada: 0}],
      recompensaMision: '200 puntos Brio',
    }),
    mission('MIS303', 'star', 'Tu primera carga', 'Paga una carga con la app', {
      estadoMision: 'COMPLETADA',
      metas: [{tipo: 'COMBUSTIBLE', cantidadMeta: 1, cantidadAcumulada: 1}],
      recompensaMision: '100 puntos Brio',
    }),
  ]
}
