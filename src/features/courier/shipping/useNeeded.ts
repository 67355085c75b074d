import {useEffect, useState} from 'react'
import {closeRoute} from '@/design/navigation'

/** Closes a page that a browser's "forward" has brought back without what it is about. */
export function useNeeded(isThere: boolean): void {
  // What disappears later belongs to a flow that has ended: its pages go by themselves.
  const [wasThere] = useState(isThere)
  useEffect(() => {
    if (!wasThere) closeRoute()
  }, [wasThere])
}
