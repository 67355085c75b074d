import {useState} from 'react'
import {kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {OrvelToastController} from '@/design/toast'
import {showWaiting} from '@/design/waiting'
import {unknownText} from '@/network/change'
import {setStationFavorite, type AnyStation} from '../data'

const next = 'Abre el mapa de nuevo para verlo.'

const messages = {
  saved: {added: ['Guardado en favoritos', 'success'], removed: ['Eliminado de favoritos', 'info']},
  failed: {added: ['Error al guardar favorito', 'error'], removed: ['Error al eliminar favorito', 'error']},
  unknown: {
    added: [unknownText({whether: 'se guardó en favoritos', next}), 'warning'],
    removed: [unknownText({whether: 'se eliminó de favoritos', next}), 'warning'],
  },
} as const

export function FavoriteButton({station}: {station: AnyStation}) {
  const [isFavorite, setIsFavorite] = useState(station.isFavorite)
  const toggle = async () => {
    const stopWaiting = showWaiting()
    const outcome = await setStationFavorite(station.pinCode, !isFavorite).finally(stopWaiting)
    if (outcome === 'saved') setIsFavorite(!isFavorite)
    const [text, kind] = messages[outcome][isFavorite ? 'removed' : 'added']
    OrvelToastController.showClosable(text, kind, outcome === 'unknown' ? 6 : 2)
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
