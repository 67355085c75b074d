import {NetworkImage} from '@/design/NetworkImage'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import type {AnyText} from '@/values/records'

/** A square icon whose URL comes from the back end. */
export function RemoteVector({url, size, tint}: {url: AnyText; size: number; tint?: string}) {
  const placeholder = <ShimmerBox width={size} height={size} margin={{}} borderRadius={4} />
  return <NetworkImage url={url} fit="contain" tint={tint} loading={placeholder} style={{width: size, height: size}} />
}
