/*
 * Adds the platform's refresh control to a `PageScroll` and shows its spinner for as long as the
 * promise of `onRefresh` is pending.
 */
import {useState} from 'react'
import {RefreshControl} from 'react-native'
import type {PullToRefreshProps} from '../motion/frames'
import {kitBlue} from '../palette'
import {PageScroll} from './PageScroll'

/** A scroll view that reloads its content when the user pulls it down. */
export function PullToRefresh({onRefresh, offset = 0, ...scroll}: PullToRefreshProps) {
  const [isBusy, setIsBusy] = useState(false)
  const refresh = async () => {
    setIsBusy(true)
    // The spinner lasts as long as this wait, so `onRefresh` must not resolve before the new
    // content has been loaded.
    await onRefresh()
    setIsBusy(false)
  }
  return (
    <PageScroll
      {...scroll}
      refreshControl={
        <RefreshControl
          refreshing={isBusy}
          onRefresh={() => void refresh()}
          progressViewOffset={offset}
          colors={[kitBlue]}
          tintColor={kitBlue}
        />
      }
    />
  )
}
