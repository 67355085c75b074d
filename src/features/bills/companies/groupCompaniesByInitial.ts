import type {ServiceCompany} from '../billRecords'

type Group = [initial: string, ServiceCompany[]]

const byCharacters = (one: string, other: string) => (one < other ? -1 : Number(one > other))

/** Groups companies by initial, in the order of the list. Leaves out companies without a name. */
function groupByInitial(companies: ServiceCompany[]): Group[] {
  const groups = new Map<string, ServiceCompany[]>()
  for (const company of companies) {
    const initial = company.name.trim().charAt(0).toUpperCase()
    if (initial) groups.set(initial, [...(groups.get(initial) ?? []), company])
  }
  return [...groups]
}

/** Groups the results of a search, by initial. */
export const groupFoundCompanies = (companies: ServiceCompany[]): Group[] =>
  groupByInitial(companies).sort(([one], [other]) => byCharacters(one, other))

/** Groups the companies of a category, by name. */
export const groupCompaniesByName = (companies: ServiceCompany[]): Group[] =>
  groupByInitial([...companies].sort((one, other) => byCharacters(one.name.trim(), other.name.trim())))

/** Returns the groups with only their first companies, `count` in total. */
export const firstCompanies = (groups: Group[], count: number): Group[] =>
  groups.flatMap(([initial, companies]): Group[] => {
    const shown = companies.slice(0, Math.max(0, count))
    count -= companies.length
    return shown.length ? [[initial, shown]] : []
  })
