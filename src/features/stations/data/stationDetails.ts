/*
 * Reads what a station's page shows from the local database: tabs and hours together, and fuels,
 * services and agreements each on their own. Sites are found by pin code, and where businesses of
 * a site differ, by business code as well. Nullable columns become empty strings or 0 on the way
 * out, so callers get complete records. The order of the fuels also depends on the user's stored
 * preference.
 */
import {and, asc, eq} from 'drizzle-orm'
import {log} from '@/platform/log'
import {getQuickFilterSortPreference, listed} from './options'
import {
  type FuelPrice,
  type StationDetails,
  type StationOption,
  type StationRecord,
  type StationSchedule,
} from './stationRecords'
import {db} from './stationsFile'
import {
  agreements,
  businessAgreements,
  businesses,
  businessServices,
  fuels,
  openingHours,
  schedules,
  services,
} from './tables'
import {WorldType} from '@/values/enumerations'

/** Returns the tabs and opening hours of a station's page, or `undefined` after a database error. */
export async function getStationDetails({
  pinCode,
  businessCode,
}: Pick<StationRecord, 'pinCode' | 'businessCode'>): Promise<StationDetails | undefined> {
  try {
    // The business code is left out on purpose of this condition: the page of one business has
    // tabs for the others at its site too. Sorting by id keeps the tabs in a fixed order.
    const rows = await db
      .select()
      .from(businesses)
      .where(and(eq(businesses.pinCode, pinCode), eq(businesses.displayTab, true)))
      .orderBy(asc(businesses.id))
    const tabs = rows.map(row => ({businessCode: row.businessCode, name: row.businessName ?? ''}))
    // The hours are awaited inside the `try`, so an error thrown there also discards the tabs
    // already read.
    return {tabs, hours: await getStationHours(pinCode, businessCode)}
  } catch (error) {
    log.error('[getStationDetails] => Error ', error)
    // A site without tabs gives an empty list instead, so callers can tell it from a failure.
    return undefined
  }
}

/** Businesses that share a site each have their own hours. */
async function getStationHours(pinCode: number, businessCode: number): Promise<StationSchedule | undefined> {
  const [schedule] = await listed('stationDetailSheduleDbSelect', () =>
    db
      .select()
      .from(schedules)
      .where(and(eq(schedules.pinCode, pinCode), eq(schedules.businessCode, businessCode))),
  )
  // Without a schedule row there are no hours at all, and rows in `openingHours` are not even
  // looked for.
  if (!schedule) return undefined
  const rows = await listed('stationDetailOpeningHoursDbSelect', () =>
    db
      .select()
      .from(openingHours)
      .where(and(eq(openingHours.pinCode, pinCode), eq(openingHours.businessCode, businessCode))),
  )
  return {
    fullTime: schedule.fullTime,
    openingHours: rows.map(({day, openingTime, closingTime}) => ({
      day,
      opening: openingTime ?? '',
      closing: closingTime ?? '',
    })),
  }
}

/** Returns the fuels of a site, the user's usual one first. */
export async function getStationFuels(pinCode: number): Promise<FuelPrice[]> {
  const {products} = await getQuickFilterSortPreference(WorldType.gasStation)
  const rows = await listed('getStationFuels', () => db.select().from(fuels).where(eq(fuels.pinCode, pinCode)))
  const prices = rows.map(({code, name, price}) => ({code, name: name ?? '', price: price ?? 0}))
  // Fuel 1 stands in when no product is stored. With fuels 1, 2, 3 and products [3, 1], only the
  // first product counts and the result is 3, 1, 2.
  const isUsual = ({code}: FuelPrice) => code === (products[0] ?? 1)
  // The two filters split the list without loss and keep the order within each part; if the site
  // lacks the usual fuel, the first part is empty.
  return [...prices.filter(isUsual), ...prices.filter(price => !isUsual(price))]
}

/**
 * The inner join drops codes that have no entry in `services`, and a service linked twice to the
 * business appears once.
 */
export const getStationServices = (pinCode: number, businessCode: number): Promise<StationOption[]> =>
  listed('stationDetailServiceDbSelect', () =>
    db
      .selectDistinct({code: services.code, name: services.name})
      .from(services)
      .innerJoin(businessServices, eq(businessServices.serviceCode, services.code))
      .where(
        and(
          eq(services.displayDetails, true),
          eq(businessServices.pinCode, pinCode),
          eq(businessServices.businessCode, businessCode),
        ),
      )
      .orderBy(asc(services.index)),
  )

/** Only fuel stations have agreements. */
export const getStationAgreements = (pinCode: number): Promise<StationOption[]> =>
  listed('stationDetailAgreementDbSelect', () =>
    db
      .selectDistinct({code: agreements.code, name: agreements.name})
      .from(agreements)
      .innerJoin(businessAgreements, eq(businessAgreements.agreegamentCode, agreements.code))
      .where(
        and(
          eq(agreements.displayDetails, true),
          eq(businessAgreements.pinCode, pinCode),
          eq(businessAgreements.businessCode, WorldType.gasStation),
        ),
      )
      .orderBy(asc(agreements.index)),
  )
