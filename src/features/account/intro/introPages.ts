/*
 * Supplies the texts, pictures and analytics names for the pages of the introduction. A fixed list
 * holds the defaults, and each call lays the remotely configured texts over copies of them, so the
 * list itself stays unchanged. Because the configuration is read at the call, a caller that keeps
 * an earlier result does not see texts that are set later.
 */
import {appRemoteSettings} from '@/session/remoteSettings'

export type IntroPage = {
  title: string
  text: string
  image: string
  screenName: string
  screenClass: string
  /** Name in analytics of the button that leaves the introduction from this page. */
  component: string
}

export const introFunnel = 'appOnb'

/**
 * The order counts: entry 0 of the remote texts goes to the first page, entry 1 to the second.
 * Spreading an undefined entry adds nothing, so a page without one keeps its defaults.
 */
const pages: IntroPage[] = [
  {
    title: 'Paga sin contacto en estaciones y tiendas',
    text: 'Con la nueva app Orvel, todas tus compras acumulan puntos Brio, para canjear cupones y beneficios exclusivos.',
    image: 'img_onboarding_pay.svg',
    screenName: 'App Onboarding - Primera Vista',
    screenClass: '/appOnb_primeraVista',
    component: 'appOnb_boton_primeraVistaSaltar',
  },
  {
    title: 'Paga tus compras en Tindra, carga tu zez! y más',
    text: 'Descubre las nuevas funcionalidades y\u00a0disfruta de los múltiples servicios que Orvel tiene para ti.',
    image: 'img_onboarding_tindra.svg',
    screenName: 'App Onboarding - Segunda Vista',
    screenClass: '/appOnb_segundaVista',
    component: 'appOnb_boton_segundaVistaSaltar',
  },
  {
    title: 'Descubre Orvel Pay, la cuenta digital de app Orvel',
    text: 'Actívala y úsala para pagar en Orvel, dividir gastos, transferir, cargar tu zez! y más.',
    image: 'img_onboarding_orvel_pay.svg',
    screenName: 'App Onboarding - Tercera Vista',
    screenClass: '/appOnb_terceraVista',
    component: 'appOnb_boton_terceraVistaIngresar',
  },
]

/** The three pages. The remote configuration can replace their texts. */
export const introPages = (): IntroPage[] =>
  pages.map((page, index) => ({...page, ...appRemoteSettings.onboardingTexts[index]}))
