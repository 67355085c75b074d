/*
 * Contributes the profile and the configuration to the record that the world builds for a user,
 * and answers the app's POST request with that whole record, including the parts that come from
 * other features.
 */
import {accepted} from '../server/answers'
import type {Feature} from '../server/feature'
import {picture} from '../server/links'

/**
 * The answer comes from `world.userRecord`, not from the method below.
 */
export const validation: Feature = {
  user: {'POST people telefono/personas/validaequipo': call => accepted(call.world.userRecord(call))},
  userRecord: ({user}) => ({
    usuario: {
      nombre: user.name,
      apellido: user.surname,
      telefono: user.phone,
      mail: user.mail,
      rut: user.rut,
      fechaNacimiento: user.birthDate,
      genero: user.gender,
      enviarPush: 1,
      enviarRecibos: 1,
      mailValidado: Number(user.mailValidated),
    },
    configuracion: {
      textoCabecera: '',
      imagenDefault: picture('image'),
    },
  }),
}
