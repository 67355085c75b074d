import {tellUnmade} from '@/network/change'
import {changeWallet, hasNotArrived, inWallet} from '../changeWallet'
import type {RegulatoryData} from '../walletData'
import type {ContactData} from './ContactDataForm'

/** Saves the contact data. Returns `false` when they were not saved or that is unknown, after telling the user. */
export async function sendContactData(data: ContactData): Promise<boolean> {
  const holds = (known: RegulatoryData) =>
    !known.requiereActualizar && (Object.keys(data) as (keyof ContactData)[]).every(key => known[key] === data[key])
  const answer = await changeWallet(
    'gateway_usuario_modificar',
    {...data, modificacion_tipo: 'ADN'},
    inWallet(({usuario}) => holds(usuario.actualizacionDatosNormativo)),
  )
  if (answer.kind === 'answer') return true
  await tellUnmade(answer, {
    ...(hasNotArrived(answer)
      ? {title: 'Error en la conexión', message: 'Reintentar'}
      : {title: 'Error en los datos', message: 'Intenta nuevamente'}),
    button: 'Aceptar',
    whether: 'tus datos quedaron guardados',
    next: 'Toca “Confirmar” otra vez.',
  })
  return false
}
