import type {RefObject} from 'react'
import {openRoutes} from '@/design/navigation'

/** Runs an action, for example one that requests another code, and then focuses a field, unless another page has opened. */
export async function thenFocus(field: RefObject<{focus: () => void} | null>, act: () => unknown): Promise<void> {
  const screen = openRoutes().at(-1)?.key
  await act()
  if (openRoutes().at(-1)?.key === screen) field.current?.focus()
}
