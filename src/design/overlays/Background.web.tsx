import type {BackgroundProps} from './backgroundProps'

/** Content that an overlay may cover. Keyboard and screen readers can't reach it meanwhile. */
export const Background = ({isCovered, children}: BackgroundProps) => (
  <div inert={isCovered} style={{position: 'relative', flex: 1}}>
    {children}
  </div>
)
