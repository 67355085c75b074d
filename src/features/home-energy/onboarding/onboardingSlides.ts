/** Shown to users without a registered home. */
export const onboardingSlides = [
  {
    animation: 'lib/assets/anim/Onboarding-01.json',
    title: 'Orvel Helvo, energía solar para tu hogar',
    text: 'Ahorra mensualmente en tu cuenta de luz y reduce tu impacto medioambiental',
  },
  {
    animation: 'lib/assets/anim/Onboarding-02.json',
    title: 'Tu generación solar en tiempo real',
    text: 'Revisa, aprende y ten el control de tu consumo energético',
  },
  {
    animation: 'lib/assets/anim/Onboarding-03.json',
    title: 'Accede al estado de tu sistema',
    text: 'Revisa el funcionamiento de forma remota, estés donde estés.',
  },
] as const
