/*
 * Reports what happens to home banners in two analytics services. Conversions and the view of a
 * half modal go to Firebase, the selection of a banner to Amplitud. Both conversion events take
 * their common fields from one helper.
 */
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import type {Banner} from '@/session/userData'
import {titleCase} from '@/values/words'

/**
 * Only a missing priority becomes 0.
 */
const place = ({id, prioridad, ubicacion}: Banner) => ({
  id_equipo: getDeviceId(),
  nombre_banner: id,
  prioridad: prioridad ?? 0,
  negocio: ubicacion,
})

export const logBannerConversion = (banner: Banner) =>
  firebaseGenericTag('home_banner_conversion', {...place(banner), tipo_banner: banner.tipo})

/**
 * Without a half modal or its title, the name is logged empty.
 */
export const logBannerSelection = ({halfmodal}: Banner) =>
  AmplitudService.logEvent('seleccionBannerHome', {nombre_banner: halfmodal?.titulo ?? ''})

export const logHalfModalConversion = (banner: Banner) =>
  firebaseGenericTag('home_banner_halfmodal_conversion', {
    ...place(banner),
    tipo_banner: 'HALFMODAL',
    prioridad_accion: 2,
  })

export const logHalfModalBannerView = (id: string) =>
  firebaseGenericTag('screen_view', {
    screen_class: `/gen_bannerHalfModal[${titleCase(id)}]`,
    screen_name: `Generico - Banner Half Modal [${id}]`,
    content_group: 'gen_halfModal',
    id: 35,
  })
