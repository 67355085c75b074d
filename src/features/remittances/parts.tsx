import type {ReactNode} from 'react'
import {StyleSheet, Text, TextInput, View} from 'react-native'
import {imageGround, NetworkImage} from '../../design/NetworkImage'
import {kitBlue, kitDisabledText, kitNavyText, kitOptionBorder} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {Tap} from '../../design/Tap'
import {buildTextStyle} from '../../design/text'
import {initialsOf} from '../../values/words'

/* Pieces that the pages on transfers abroad have in common. */

export const paleGround = '#F3F5FA'

export function Flag({url, size}: {url: string; size: number}) {
  return (
    <NetworkImage
      url={url}
      loading={imageGround}
      style={{width: size, height: size, borderRadius: size >= 24 ? 8 : 5}}
    />
  )
}

type RecipientAvatarProps = {
  names: string[]
  /** Of the country; empty when it is not known. */
  flag: string
  isLarge?: boolean
}

export function RecipientAvatar({names, flag, isLarge = false}: RecipientAvatarProps) {
  const [box, text] = isLarge ? ([64, {size: 20, weight: 700}] as const) : ([44, {size: 16, weight: 500}] as const)
  return (
    <View aria-hidden style={[styles.avatar, {width: box, height: box, borderRadius: isLarge ? box / 2 : 12}]}>
      <Text style={buildTextStyle({color: kitNavyText, ...text})}>{initialsOf(...names)}</Text>
      {!!flag && (
        <View style={[styles.badge, isLarge ? styles.onEdge : styles.outside]}>
          <Flag url={flag} size={isLarge ? 22 : 16} />
        </View>
      )}
    </View>
  )
}

type InfoLineProps = {text: string; size?: number; icon?: string; children?: ReactNode}

/** Something good to know, with an icon before it. What follows the text continues its sentence. */
export function InfoLine({text, size = 14, icon = 'info_line', children}: InfoLineProps) {
  return (
    <View style={styles.info}>
      <Picture name={icon} width={16} height={16} color={kitBlue} />
      <Text style={[buildTextStyle({color: kitNavyText, size}), styles.infoText]}>
        {text}
        {children}
      </Text>
    </View>
  )
}

/** Looks like a search box, and opens the page that is one. */
export function SearchPlaceholder({text, onPress}: {text: string; onPress: () => unknown}) {
  return (
    <Tap onPress={onPress} style={styles.search}>
      <Picture name="search-icon.svg" width={20} height={20} />
      <Text style={buildTextStyle({color: kitDisabledText, size: 14})}>{text}</Text>
    </Tap>
  )
}

type SearchFieldProps = {hint: string; value: string; onChange: (text: string) => void}

export function SearchField({hint, value, onChange}: SearchFieldProps) {
  return (
    <View style={[styles.search, styles.searching]}>
      <Picture name="search-icon.svg" width={20} height={20} />
      <TextInput
        value={value}
        onChangeText={onChange}
        placeholder={hint}
        placeholderTextColor={kitDisabledText}
        aria-label={hint}
        autoFocus
        autoCorrect={false}
        enterKeyHint="search"
        selectionColor={kitBlue}
        style={[buildTextStyle({color: kitNavyText, size: 14, weight: 500}), styles.input]}
      />
      {!!value && (
        <Tap onPress={() => onChange('')} label="Borrar">
          <Picture name="icon_cancel" width={20} height={20} />
        </Tap>
      )}
    </View>
  )
}

/** What a search without results says. */
export function NothingFound({query}: {query: string}) {
  return (
    <Text role="status" style={buildTextStyle({color: kitDisabledText, size: 12})}>
      No hay resultados para <Text style={{color: kitNavyText}}>"{query}"</Text>
    </Text>
  )
}

export function SectionTitle({text, size = 16}: {text: string; size?: number}) {
  return (
    <Text role="heading" style={buildTextStyle({color: kitNavyText, size, weight: 500})}>
      {text}
    </Text>
  )
}

const styles = StyleSheet.create({
  avatar: {alignItems: 'center', justifyContent: 'center', backgroundColor: paleGround},
  badge: {position: 'absolute'},
  outside: {right: -4, bottom: -4},
  onEdge: {right: 0, bottom: 0},
  info: {flexDirection: 'row', alignItems: 'flex-start', columnGap: 8},
  infoText: {flex: 1},
  search: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 16,
  },
  searching: {borderColor: '#0062F7'},
  input: {flex: 1, minWidth: 0, height: '100%', padding: 0, outlineWidth: 0},
})
