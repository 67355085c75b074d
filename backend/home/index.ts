import {monthlySummaries} from '../payments/purchases'
import type {Feature} from '../server/feature'
import {banners} from './banners'

declare module '../server/users' {
  interface User {
    /** For users without banners, the app's home page shows monthly summaries instead. */
    seesBanners: boolean
  }
}

export default {
  newUser: () => ({seesBanners: true}),
  userRecord: ({user, now}) => ({
    informacionBannerVigente: user.seesBanners ? banners(now()) : [],
    tarjetas: monthlySummaries(user, now()),
  }),
  seed({people}) {
    people.bruno.seesBanners = false
    people.diego.seesBanners = false
  },
} satisfies Feature
