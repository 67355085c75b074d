/*
 * Builds sample recipients and past transfers for one user. recipientsOfAna has to run first,
 * because transfersOfAna takes its result and puts the same recipient objects into the transfers.
 * Codes and destination details come from helpers of the transfers module, so the samples have the
 * form that its list reads.
 */
import {day} from '../server/dates'
import {pesosPerUnit, rateText} from './quotes'
import type {Recipient} from './recipients'
import {codeOf, optionOf, type Transfer} from './transfers'

type Answers = Record<string, string>
type Person = {
  destination: string
  name: string
  surname: string
  personal?: Answers
  address?: Answers
  bank?: Answers
}

const pairs = (answers: Answers = {}) => Object.entries(answers).map(([key, value]) => ({key, value}))

function recipient(id: string, {destination, name, surname, personal, address, bank}: Person): Recipient {
  // Splits the key at its first and last underscore: PER_BANK_ACCOUNT_PEN gives the modality
  // BANK_ACCOUNT and the currency PEN. A key of another form gives two empty texts instead of an
  // error.
  const [, modality = '', currency = ''] = /^[A-Z]+_([A-Z_]+)_([A-Z]+)$/.exec(destination) ?? []
  return {
    pais_destino_modalidad_destino_moneda_destino: destination,
    destinatario_id: `destinatario-${id}`,
    nombre_destinatario: name,
    apellido_destinatario: surname,
    moneda_destino: currency,
    modalidad_destinatario: modality,
    datos_formulario: {
      personales: pairs({'Cdtr.StrdNm.FirstNm': name, 'Cdtr.StrdNm.LastNm': surname, ...personal}),
      direccion: pairs(address),
      bancario: pairs(bank),
    },
    estado: 'ACTIVO',
  }
}

/**
 * Without a type its key is left out altogether, since spreading undefined adds nothing.
 */
const document = (number: string, type?: string): Answers => ({
  ...(type && {'Cdtr.Id.PrvtId.Othr.SchmeNm.Cd': type}),
  'Cdtr.Id.PrvtId.Othr.Id': number,
})
const phone = (number: string): Answers => ({'Cdtr.CtctDtls.PhneNb': number})
const home = (city: string, street: string): Answers => ({'Cdtr.PstlAdr.TwnNm': city, 'Cdtr.PstlAdr.StrtNm': street})

export function recipientsOfAna() {
  return {
    rosa: recipient('rosa', {
      destination: 'PER_BANK_ACCOUNT_PEN',
      name: 'Rosa',
      surname: 'Quispe',
      personal: {...document('40556677', 'DNI'), ...phone('+51987654321')},
      address: home('Arequipa', 'Calle Mercaderes 120'),
      bank: {
        'CdtrAgt.FinInstnId.BICFI': 'ANDIPEPL',
        'CdtrAcct.Tp.Cd': 'SVGS',
        'CdtrAcct.Id.Othr.Id': '00219100123456789012',
      },
    }),
    luisa: recipient('luisa', {
      destination: 'VEN_CASH_PICKUP_USD',
      name: 'Luisa',
      surname: 'Márquez',
      personal: {...document('V18224510'), ...phone('+584121234567')},
    }),
    andres: recipient('andres', {
      destination: 'COL_BANK_ACCOUNT_COP',
      name: 'Andrés',
      surname: 'Gómez Ríos',
      personal: {...document('1020445566', 'CC'), ...phone('+573001234567')},
      address: home('Medellín', 'Carrera 43A 1 50'),
      bank: {
        'CdtrAgt.FinInstnId.BICFI': 'MEDECOBB',
        'CdtrAcct.Tp.Cd': 'CACC',
        'CdtrAcct.Id.Othr.Id': '30445512999',
      },
    }),
    /** Lives in a destination that is no longer offered. */
    pedro: recipient('pedro', {
      destination: 'DOM_CASH_PICKUP_DOP',
      name: 'Pedro',
      surname: 'Santana',
      personal: phone('+18091234567'),
    }),
  }
}

/** Creates transfers of the last weeks. One of them is still on its way when the back end starts. */
export function transfersOfAna({rosa, luisa, andres, pedro}: ReturnType<typeof recipientsOfAna>, now: number) {
  // Newest first, the order that takePayment keeps by adding at the front. The first entry is 60
  // seconds old, between leavesAfter (30) and arrivesAfter (240), so the list shows it as sent.
  const sent: [recipient: Recipient, pesos: number, at: number][] = [
    [rosa, 80_000, now - 60_000],
    [luisa, 96_810, now - 2 * day],
    [rosa, 50_000, now - 2 * day - 3600_000],
    [andres, 120_000, now - 9 * day],
    [pedro, 45_000, now - 40 * day],
  ]
  return sent.map(([recipient, pesos, at], index): Transfer => {
    const destination = optionOf(recipient)
    const rate = pesosPerUnit(destination.moneda_destino, at)
    const fee = 1990
    // A destination with fixed amounts gets 100 units whatever the pesos. Otherwise the fee comes
    // off first and the result is rounded down: 80,000 pesos leave 78,010 to divide by the rate.
    const received = destination.montos_fijos.length ? 100 : Math.floor((pesos - fee) / rate)
    // Numbers count down so that the oldest transfer has the lowest: of five entries, the first
    // gets remesa-5 and RM740285, the last remesa-1 and RM740137.
    return {
      id: `remesa-${sent.length - index}`,
      code: codeOf(sent.length - index),
      quote: {destination, pesos, fee, received, rate: rateText(rate), at},
      recipient,
      at,
    }
  })
}
