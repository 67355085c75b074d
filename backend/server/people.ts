import type {Person, Users} from './users'

const password = 'Orvel2024'

/** The users of the seed. All have the same password. */
const cast = {
  /** Has everything. */
  ana: {
    phone: 56911111111,
    name: 'Ana',
    surname: 'Soto Vidal',
    mail: 'ana.soto@correo.cl',
    mailValidated: true,
    rut: '156428175',
    birthDate: '1990-04-12',
    gender: 1,
    password,
  },
  /** Has no wallet, and an e-mail that was never validated. */
  bruno: {
    phone: 56922222222,
    name: 'Bruno',
    surname: 'Rojas Pino',
    mail: 'bruno.rojas@correo.cl',
    rut: '172039944',
    birthDate: '1988-11-03',
    gender: 0,
    password,
  },
  /** Has new terms to read and to accept. */
  carla: {
    phone: 56933333333,
    name: 'Carla',
    surname: 'Muñoz Díaz',
    mail: 'carla.munoz@correo.cl',
    mailValidated: true,
    rut: '184551209',
    birthDate: '1995-07-21',
    gender: 1,
    password,
  },
  /** Has no cards. */
  diego: {
    phone: 56944444444,
    name: 'Diego',
    surname: 'Pérez Lagos',
    mail: 'diego.perez@correo.cl',
    mailValidated: true,
    rut: '139087461',
    birthDate: '1979-01-30',
    gender: 0,
    password,
  },
  /** Is blocked: can neither sign in nor recover the account. */
  elisa: {
    phone: 56955555555,
    name: 'Elisa',
    surname: 'Vera Campos',
    mail: 'elisa.vera@correo.cl',
    mailValidated: true,
    rut: '161173827',
    birthDate: '1985-09-09',
    gender: 1,
    password,
    blocked: true,
  },
} satisfies Record<string, Person>

export type People = ReturnType<typeof settle>

export const settle = (users: Users) => ({
  ana: users.add(cast.ana),
  bruno: users.add(cast.bruno),
  carla: users.add(cast.carla),
  diego: users.add(cast.diego),
  elisa: users.add(cast.elisa),
})

export const signInHelp = () =>
  `Phone ${String(cast.ana.phone).slice(2)}, password ${cast.ana.password}. The code that would go by SMS is printed here.`
