import {createContext, useContext, useState, type ComponentRef, type RefObject} from 'react'
import type {ScrollView, View} from 'react-native'

type Field = ComponentRef<typeof View>

type Place = {top: number; bottom: number}

/** Above a typed text stands its label, below it what is wrong with it. */
const labelRoom = 32
const complaintRoom = 48

/** The fields of a page or a sheet: one leads to the next, and the one in use is not hidden. */
export class PageFields {
  private fields = new Map<Field, (() => void) | undefined>()

  constructor(
    private scroll?: RefObject<ScrollView | null>,
    private isSmooth = false,
  ) {}

  /** Without `focus` the field opens something to choose from, and the keyboard closes before it. */
  add(field: Field, focus?: () => void) {
    this.fields.set(field, focus)
    return () => void this.fields.delete(field)
  }

  /** Goes where the keyboard's "next" leads; nowhere from the last one. */
  goOnFrom(field: Field) {
    const later = [...this.fields.keys()].filter(other => follows(other, field))
    const next = later.find(one => !later.some(other => follows(one, other)))
    if (next) this.fields.get(next)?.()
  }

  reveal(input: {getBoundingClientRect(): Place} | null | undefined) {
    const frame = this.scroll?.current?.getNativeScrollRef()
    if (!input || !frame) return
    const seen = frame.getBoundingClientRect()
    const field = input.getBoundingClientRect()
    const above = field.top - labelRoom - seen.top
    const below = field.bottom + complaintRoom - seen.bottom
    const way = above < 0 ? above : Math.min(above, Math.max(0, below))
    if (way) this.scroll?.current?.scrollTo({y: Math.max(0, frame.scrollTop + way), animated: this.isSmooth})
  }
}

/** What `compareDocumentPosition` says of something that comes later. */
const following = 4

const follows = (one: Field, other: Field) => !!(other.compareDocumentPosition(one) & following)

const Fields = createContext<PageFields | undefined>(undefined)

export const PageFieldsProvider = Fields.Provider

export const usePageFields = () => useContext(Fields)

/** In browsers the first letter that is typed would end a smooth way. */
export const useNewPageFields = (scroll?: RefObject<ScrollView | null>, isSmooth?: boolean) =>
  useState(() => new PageFields(scroll, isSmooth))[0]
