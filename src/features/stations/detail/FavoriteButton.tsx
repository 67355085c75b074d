import {useState} from 'react'
import {kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Tap} from '../../../design/Tap'
import {OrvelToastController} from '../../../design/toast'
import {showWaiting} from '../../../design/waiting'
import {setStationFavorite, type AnyStation} from '../data'

const seconds = 2

export function FavoriteButton({station}: {station: AnyStation}) {
  const [isFavorite, setIsFavorite] = useState(station.isFavorite)
  const toggle = async () => {
    const stopWaiting = showWaiting()
    const isSaved = await setStationFavorite(station.pinCode, !isFavorite)
    stopWaiting()
    if (!isSaved) {
      const message = isFavorite ? 'Error al eliminar favorito' : 'Error al guardar favorito'
      return OrvelToastController.showClosable(message, 'error', seconds)
    }
    setIsFavorite(!isFavorite)
    if (isFavorite) OrvelToastController.showClosable('Eliminado de favoritos', 'info', seconds)
    else OrvelToastController.showClosable('Guardado en favoritos', 'success', seconds)
  }
  return (
    <Tap onPress={toggle} role="switch" checked={isFavorite} label="Favorito">
      <Picture
        name={isFavorite ? 'icon_favorite_check.svg' : 'icon_favorite.svg'}
        width={24}
        height={24}
        color={isFavorite ? undefined : kitNavyText}
      />
    </Tap>
  )
}
