import {Text} from 'react-native'
import {Badge} from '@/design/notices/Badge'
import {kitBlue, kitDisabledText, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {Tile} from '@/design/Tile'

export const planTitle = 'Suscripción Orvel Ambrel'

type PlanProductProps = {name: string; text: string; badge?: string; onMore?: () => unknown}

export const PlanProduct = ({name, text, badge, onMore}: PlanProductProps) => (
  <>
    <Text style={mediumTextStyle(kitGreyText)}>Producto</Text>
    <Tile
      picture="ambrel.svg"
      title={name}
      badge={!!badge && <Badge text={badge} color={kitDisabledText} />}
      text={text}
      isFaint={!!badge}
      end={
        onMore && (
          <Tap onPress={onMore} label="Opciones de la suscripción" reach={12}>
            <Picture name="icon_options.svg" width={20} height={20} color={kitBlue} />
          </Tap>
        )
      }
    />
  </>
)
