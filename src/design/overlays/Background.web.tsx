import type {BackgroundProps} from './backgroundProps'

/** What an overlay covers. Keyboard and screen readers can't reach it while it is covered. */
export const Background = ({isCovered, children}: BackgroundProps) => (
  <div inert={isCovered} style={{position: 'relative', flex: 1}}>
    {children}
  </div>
)
