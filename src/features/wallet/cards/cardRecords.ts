import {
  flag,
  map,
  notEmpty,
  optional,
  or,
  orUnreadable,
  record,
  text,
  textOrEmpty,
  whole,
  textOrNone,
  type Read,
} from '@/values/records'
import {readCardState} from './cardStates'

/* The records of a card, with the keys of the back end. */

/** "D" digital, "F" physical. */
export type CardKind = 'D' | 'F'

const cardStyle = record({activeBackgroundImage: or(flag, false), backgroundImageUrl: textOrEmpty})
const cardLinks = record({
  urlDescuento: textOrNone,
  urlConversor: textOrNone,
  digitalCardStyle: or(cardStyle, cardStyle({})),
})

export const readCard = notEmpty(
  record({
    tarjetaId: textOrNone,
    cuentaId: textOrNone,
    /** Title of the card's page. */
    tipoTarjeta: textOrEmpty,
    codigoTipoTarjeta: textOrNone,
    /** Printed on the card. */
    nombreLegal: textOrEmpty,
    ultimos4Digitos: textOrNone,
    tarjetaEstado: readCardState,
    mensajeEstado: textOrEmpty,
    /** "BACKOFFICE" when the user has not made the last change. */
    origenModificacionEstado: or(text, 'DRAVI'),
    /** Seconds since 1970. */
    fechaModificacionEstadoUtc: optional(whole),
    tarjetasInfo: or(cardLinks, cardLinks({})),
  }),
)

/** The data for online purchases. The card shows zeros for what the issuer leaves out. */
export const readCardSecrets = record({
  pan: text,
  /** "2903": March of 2029. */
  tarjetaFechaExpiracion: textOrNone,
  tarjetaCvv: textOrNone,
})

export type Card = Read<typeof readCard>
export type CardSecrets = Read<typeof readCardSecrets>

export const isPhysical = ({codigoTipoTarjeta}: Pick<Card, 'codigoTipoTarjeta'>) => codigoTipoTarjeta === 'F'
export const kindOf = (card: Card): CardKind => (isPhysical(card) ? 'F' : 'D')

const textOr = (fallback: string) => orUnreadable(text, fallback)

/** Texts and pictures of the introduction of the digital card, and of the page after its activation. */
const digitalIntroduction = record({
  first_view_title: textOr('Úsala para tus compras por internet en Chile y el mundo'),
  first_view_description: textOr('Paga suscripciones, compra en tiendas online y ¡mucho más!'),
  first_view_image: textOr('digital_card_onboarding_first.svg'),
  second_view_title: textOr('Aprovecha los descuentos con la tarjeta digital Orvel Pay Mastercard'),
  second_view_description: textOr('Descubre los descuentos en diversos comercios.'),
  second_view_image: textOr('digital_card_onboarding_second.svg'),
  third_view_title: textOr('¡Gratis! Sin costos de mantención y segura'),
  third_view_description: textOr('Sin letras chicas para que hagas tus compras de forma segura y tranquila.'),
  third_view_image: textOr('digital_card_onboarding_third.svg'),
  success_view_title: textOr('¡Listo! Úsala en suscripciones, apps y compras online'),
  success_view_description: textOr('Aprovecha los descuentos con tu tarjeta digital Orvel Pay.'),
  success_view_image: textOr('digital_card_welcome.svg'),
  success_view_primary_btn: textOr('Continuar'),
  success_view_secondary_btn: textOr('Conoce los descuentos'),
})

/** Texts that introduce the physical card, which is sold in stores. */
const physicalIntroduction = record({
  title: textOr('Úsala en supermercados, farmacias y ¡mucho más!'),
  image: textOr('physical_card_onboarding_price.svg'),
  success_view_title: textOr('¡Listo! Úsala en el súper, tiendas y donde quieras'),
  success_view_description: textOr('Aprovecha los descuentos con tu tarjeta física Orvel Pay.'),
  success_view_image: textOr('physical_card_welcome_banner.svg'),
  success_view_primary_btn: textOr('Continuar'),
  success_view_secondary_btn: textOr('Conoce los descuentos'),
  /** The card can be ordered with a delivery app, too. */
  uber_eats: or(flag, false),
  description: textOr('Sin datos impresos ni banda magnética, podrás comprar tranquilo y seguro.'),
  uber_eats_image: textOrNone,
})

export type DigitalCardIntroduction = Read<typeof digitalIntroduction>
export type PhysicalCardIntroduction = Read<typeof physicalIntroduction>

export const readDigitalIntroduction = (data: unknown) => digitalIntroduction(map(data).infoTarjetaDigital)
export const readPhysicalIntroduction = (data: unknown) => physicalIntroduction(map(data).infoTarjetaFisica)

export const defaultDigitalIntroduction = digitalIntroduction({})
export const defaultPhysicalIntroduction: PhysicalCardIntroduction = {
  ...physicalIntroduction({}),
  title: 'Úsala para tus compras presenciales donde quieras',
}
