import type {ServiceCompany} from '../billRecords'

type Group = [initial: string, ServiceCompany[]]

const byCharacters = (one: string, other: string) => (one < other ? -1 : Number(one > other))

/** By the first letter of their names, each where its first company stands. A company without a name can't be chosen. */
function groupByInitial(companies: ServiceCompany[]): Group[] {
  const groups = new Map<string, ServiceCompany[]>()
  for (const company of companies) {
    const initial = company.name.trim().charAt(0).toUpperCase()
    if (initial) groups.set(initial, [...(groups.get(initial) ?? []), company])
  }
  return [...groups]
}

/** What a search has found. */
export const groupFoundCompanies = (companies: ServiceCompany[]): Group[] =>
  groupByInitial(companies).sort(([one], [other]) => byCharacters(one, other))

/** All companies of a category, in the order of their names. */
export const groupCompaniesByName = (companies: ServiceCompany[]): Group[] =>
  groupByInitial([...companies].sort((one, other) => byCharacters(one.name.trim(), other.name.trim())))
