import {fetchPages} from '@/design/fetchPages'

const doors = () => fetchPages(() => import('./openBillPayment'))

/** Opens the user's accounts. Without any, the page asks how to look for the first one. */
export const openBillPayment = async () => (await doors())?.openBillPayment()

export const openCompanySearch = async () => (await doors())?.openCompanySearch()
export const openCategorySearch = async () => (await doors())?.openCategorySearch()
export const openRutSearch = async () => (await doors())?.openRutSearch()
