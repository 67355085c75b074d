import {useEffect, useState} from 'react'
import {kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {OrvelToastController} from '@/design/toast'
import {unknownText} from '@/network/change'
import {rememberPerson} from '@/network/credentials'
import {favoriteChanged, setStationFavorite, type AnyStation} from '../data'

const next = 'Abre el mapa de nuevo para verlo.'

const messages = {
  saved: {added: ['Guardado en favoritos', 'success'], removed: ['Eliminado de favoritos', 'info']},
  failed: {added: ['Error al guardar favorito', 'error'], removed: ['Error al eliminar favorito', 'error']},
  unknown: {
    added: [unknownText({whether: 'se guardó en favoritos', next}), 'warning'],
    removed: [unknownText({whether: 'se eliminó de favoritos', next}), 'warning'],
  },
} as const

export function FavoriteButton({station: {pinCode, ...station}}: {station: AnyStation}) {
  const [isFavorite, setIsFavorite] = useState(station.isFavorite)
  const [isSaving, setIsSaving] = useState(false)
  // An earlier change may still be running when the page opens.
  useEffect(
    () => favoriteChanged.add(change => change.pinCode === pinCode && setIsFavorite(change.isFavorite)),
    [pinCode],
  )
  const toggle = async () => {
    const isSamePerson = rememberPerson()
    setIsSaving(true)
    setIsFavorite(!isFavorite)
    const outcome = await setStationFavorite(pinCode, !isFavorite)
    if (!isSamePerson()) return
    setIsSaving(false)
    if (outcome !== 'saved') setIsFavorite(isFavorite)
    const [text, kind] = messages[outcome][isFavorite ? 'removed' : 'added']
    OrvelToastController.showClosable(text, kind, outcome === 'unknown' ? 6 : 2)
  }
  return (
    <Tap onPress={isSaving ? undefined : toggle} role="switch" checked={isFavorite} label="Favorito">
      <Picture
        name={isFavorite ? 'icon_favorite_check.svg' : 'icon_favorite.svg'}
        width={24}
        height={24}
        color={isFavorite ? undefined : kitNavyText}
      />
    </Tap>
  )
}
