import {makeAutoObservable} from 'mobx'
import type {StationOption} from '../data'

export type FilterOption = {
  code: number
  name: string
  /** Selected in the open sheet. */
  selected: boolean
  /** Applied to the map. */
  applied: boolean
  /** Some stations would match. */
  enabled: boolean
}

export type Mark = 'selected' | 'applied'

const filterOption = ({code, name}: StationOption): FilterOption => ({
  code,
  name,
  selected: false,
  applied: false,
  enabled: true,
})

/** Options of a filter sheet, by section. */
export class FilterSections<Section extends string> {
  constructor(public lists: Record<Section, FilterOption[]>) {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get all(): FilterOption[] {
    return Object.values<FilterOption[]>(this.lists).flat()
  }

  isOn(section: Section, code: number, mark: Mark = 'selected') {
    return this.lists[section].some(option => option.code === code && option[mark])
  }

  codes(section: Section, mark: Mark): number[] {
    return this.lists[section].filter(option => option[mark]).map(({code}) => code)
  }

  /** Replaces the options of a section and keeps the user's choices. */
  fill(section: Section, options: StationOption[]) {
    const former = new Map(this.lists[section].map(option => [option.code, option]))
    this.lists[section] = options.map(option => ({...filterOption(option), ...former.get(option.code), ...option}))
  }

  toggle(section: Section, code: number) {
    for (const option of this.lists[section]) if (option.code === code) option.selected = !option.selected
  }

  /** Selects only this option, or none without a code. */
  choose(section: Section, code?: number) {
    for (const option of this.lists[section]) option.selected = option.code === code
  }

  /** Disables and deselects options that no station offers. */
  enable(section: Section, isOffered: (code: number) => boolean) {
    for (const option of this.lists[section]) {
      option.enabled = isOffered(option.code)
      option.selected &&= option.enabled
    }
  }

  /** Resets the selection to the applied options when the sheet opens. */
  restore() {
    for (const option of this.all) Object.assign(option, {selected: option.applied, enabled: true})
  }

  /** Applies the selection. It stays, because the sheet is still visible for a moment. */
  commit() {
    for (const option of this.all) option.applied = option.selected
  }

  clear() {
    for (const option of this.all) Object.assign(option, {selected: false, applied: false, enabled: true})
  }
}
