import {createContext, useContext, useState, type ComponentRef, type RefObject} from 'react'
import type {ScrollView, View} from 'react-native'

type Field = ComponentRef<typeof View>

type Place = {top: number; bottom: number}

/** Space for the label above an input and for the error message below it. */
const labelHeight = 32
const errorHeight = 48

/** The fields of a page or sheet. Moves the focus from one to the next, and scrolls to the focused one. */
export class PageFields {
  private fields = new Map<Field, (() => void) | undefined>()

  constructor(
    private scroll?: RefObject<ScrollView | null>,
    private isSmooth = false,
  ) {}

  /** Adds a field. Without `focus` it opens a picker, and the keyboard closes instead. */
  add(field: Field, focus?: () => void) {
    this.fields.set(field, focus)
    return () => void this.fields.delete(field)
  }

  /** Moves the focus to the next field. Does nothing after the last one. */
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
    const above = field.top - labelHeight - seen.top
    const below = field.bottom + errorHeight - seen.bottom
    const way = above < 0 ? above : Math.min(above, Math.max(0, below))
    if (way) this.scroll?.current?.scrollTo({y: Math.max(0, frame.scrollTop + way), animated: this.isSmooth})
  }
}

/** `Node.DOCUMENT_POSITION_FOLLOWING`, which React Native does not define. */
const following = 4

const follows = (one: Field, other: Field) => !!(other.compareDocumentPosition(one) & following)

const Fields = createContext<PageFields | undefined>(undefined)

export const PageFieldsProvider = Fields.Provider

export const usePageFields = () => useContext(Fields)

/** `isSmooth` is for phones only: browsers stop smooth scrolling when the user types the first letter. */
export const useNewPageFields = (scroll?: RefObject<ScrollView | null>, isSmooth?: boolean) =>
  useState(() => new PageFields(scroll, isSmooth))[0]
