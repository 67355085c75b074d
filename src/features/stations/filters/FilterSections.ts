import {makeAutoObservable} from 'mobx'
import type {StationOption} from '../data'

export type FilterOption = {
  code: number
  name: string
  /** Is ticked in the open sheet, and counts once the sheet is applied. */
  selected: boolean
  /** Counts on the map. */
  applied: boolean
  /** Some station would be left with it. */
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

/** The options of a filter sheet, section by section. */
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

  /** Choices that were made among former options stay. */
  fill(section: Section, options: StationOption[]) {
    const former = new Map(this.lists[section].map(option => [option.code, option]))
    this.lists[section] = options.map(option => ({...filterOption(option), ...former.get(option.code), ...option}))
  }

  toggle(section: Section, code: number) {
    for (const option of this.lists[section]) if (option.code === code) option.selected = !option.selected
  }

  /** Leaves this option the only one; without a code none. */
  choose(section: Section, code?: number) {
    for (const option of this.lists[section]) option.selected = option.code === code
  }

  /** What no station would offer cannot be chosen, nor stay chosen. */
  enable(section: Section, isOffered: (code: number) => boolean) {
    for (const option of this.lists[section]) {
      option.enabled = isOffered(option.code)
      option.selected &&= option.enabled
    }
  }

  /** An opened sheet begins with what counts on the map, not with ticks that were given up last time. */
  restore() {
    for (const option of this.all) Object.assign(option, {selected: option.applied, enabled: true})
  }

  /** The ticks stay: the sheet is still seen for a moment. */
  commit() {
    for (const option of this.all) option.applied = option.selected
  }

  clear() {
    for (const option of this.all) Object.assign(option, {selected: false, applied: false, enabled: true})
  }
}
