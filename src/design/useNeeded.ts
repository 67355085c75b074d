import {useEffect, useState} from 'react'
import {closeRoute} from './navigation'

/** Closes a page that the browser's forward button has opened again without its data, or after the end of its flow. */
export function useNeeded(isThere: boolean): void {
  // Only the first render counts. When data disappear later, the flow has ended and closes its pages itself.
  const [wasThere] = useState(isThere)
  useEffect(() => {
    if (!wasThere) closeRoute()
  }, [wasThere])
}
