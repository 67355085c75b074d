import {fetchPages} from '@/design/fetchPages'

const doors = () => fetchPages(() => import('./openBillPayment'))

/** Opens the person's accounts; who has none yet is asked how to look for the first. */
export const openBillPayment = async () => (await doors())?.openBillPayment()

export const openCompanySearch = async () => (await doors())?.openCompanySearch()
export const openCategorySearch = async () => (await doors())?.openCategorySearch()
export const openRutSearch = async () => (await doors())?.openRutSearch()
