import type {ServiceCompany} from '../billRecords'

/** By the first letter of their names, in order. A company without a name can't be chosen. */
export function groupCompaniesByInitial(companies: ServiceCompany[]): [initial: string, ServiceCompany[]][] {
  const groups = new Map<string, ServiceCompany[]>()
  for (const company of companies) {
    const initial = company.name.trim().charAt(0).toUpperCase()
    if (initial) groups.set(initial, [...(groups.get(initial) ?? []), company])
  }
  const order = new Intl.Collator('es').compare
  return [...groups]
    .sort(([one], [other]) => order(one, other))
    .map(([initial, members]) => [initial, members.sort((one, other) => order(one.name, other.name))])
}
