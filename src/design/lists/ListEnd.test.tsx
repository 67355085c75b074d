/*
 * Drives the scroll view props of `useOlder` by hand, without a real list, and counts how often
 * the loader is asked.
 */
import {act, renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {Loadable} from '../loading/Loadable'
import {useOlder, type Older} from './ListEnd'

test('older entries are loaded while the end is in sight; after a failure the user has to tap', async () => {
  const answers: ('some' | 'none' | undefined)[] = ['some', undefined, 'some', 'none', 'none']
  let asked = 0
  const older: Older = new Loadable(async () => answers[asked++])
  const {result} = renderHook(() => useOlder(older))
  const lay = async (end: number) => {
    await act(async () => result.current.onContentSizeChange(0, end))
    return asked
  }
  // The height of the page is still 0, so nothing is requested although the content is short.
  expect(await lay(300)).toBe(0)
  await act(async () => result.current.onLayout({nativeEvent: {layout: {height: 600}}} as never))
  expect(asked).toBe(1)
  // The list is still shorter than the page.
  expect(await lay(350)).toBe(2)
  expect(await lay(351)).toBe(2)
  // Stands for the user's tap: it calls `load` directly, which the hook avoids after a failure.
  await older.load()
  expect(await lay(2000)).toBe(3)
  // 1300 + 600 + 200 = 2100 exceeds 2000, so this scroll requests the fourth answer, `none`, which
  // ends the loading.
  await act(async () => result.current.onScroll({nativeEvent: {contentOffset: {y: 1300}}} as never))
  expect(await lay(2001)).toBe(4)
})
