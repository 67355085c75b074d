/*
 * Holds the small building blocks that the pages of bill payment share: empty states, amounts,
 * headings, logos, rows and the line about the terms. They get their content through props and
 * keep no state; only the line about the terms reads the bills store. The row for a company builds
 * on the logo component and decides itself whether there is a logo to show.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {kitBlue, kitGreyText, kitNavyText, withOpacity} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, buildTextStyle, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {launchURL} from '@/platform/launchURL'
import {rendered, type AnyText} from '@/values/records'
import {pesosOrDash} from '@/values/thousands'
import {bills} from './BillsStore'

/* Components that several pages of bill payment use. */

export const countOfAccounts = (count: number) => `${count} ${count < 2 ? 'cuenta' : 'cuentas'}`

/**
 * The caller supplies all texts and the action, so the same layout serves different empty lists.
 */
type EmptyTabProps = {picture: string; title: string; text: string; button: string; onPress: () => unknown}

/** Replaces an empty list and offers to add an account. */
export const EmptyTab = ({picture, title, text, button, onPress}: EmptyTabProps) => (
  <View style={styles.empty}>
    <Picture name={picture} width={160} height={128} />
    <Heading size={16} style={styles.centred}>
      {title}
    </Heading>
    <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>{text}</Text>
    <View style={styles.button}>
      <OrvelButton label={button} size="large" onPressed={onPress} />
    </View>
  </View>
)

/**
 * An undefined amount is passed on to pesosOrDash, so callers need no check of their own. When
 * hidden, the amount turns transparent and keeps its size, so the neighbouring content doesn't
 * shift, and it is also marked as hidden for screen readers.
 */
type AmountProps = {pesos: number | undefined; caption: string; /** Only takes its place. */ isHidden?: boolean}

/** An amount with its caption below. */
export const Amount = ({pesos: amount, caption, isHidden = false}: AmountProps) => (
  <View aria-hidden={isHidden} style={[styles.amount, isHidden && styles.hidden]}>
    <Text style={mediumTextStyle(kitNavyText)}>{pesosOrDash(amount)}</Text>
    <Text numberOfLines={3} style={[buildTextStyle({color: kitGreyText, size: 10}), styles.caption]}>
      {caption}
    </Text>
  </View>
)

export const InfoNotice = ({text}: {text: string}) => <OrvelInfoBanner iconName="info_circle.svg" text={text} />

/**
 * The optional end follows the heading directly and is not pushed to the right edge.
 */
export const SectionTitle = ({text, end}: {text: string; end?: ReactNode}) => (
  <View style={styles.title}>
    <Heading size={16} weight={500}>
      {text}
    </Heading>
    {end}
  </View>
)

/**
 * The pill is as wide as the name needs, and a long name wraps to at most four lines.
 */
export const CompanyPill = ({name}: {name: string}) => (
  <View style={styles.pill}>
    <Text numberOfLines={4} style={[subtitleTextStyle({color: kitNavyText}), styles.centred]}>
      {name}
    </Text>
  </View>
)

/**
 * The text is fixed; children stand beside it in the same row, such as a button for help.
 */
export const FormHeading = ({children}: {children?: ReactNode}) => (
  <View style={styles.heading}>
    <Heading size={14} weight={400}>
      Ingresa la información de la cuenta
    </Heading>
    {children}
  </View>
)

/**
 * Width and height of a logo unless the caller passes a size.
 */
const logoSize = 40

/**
 * 'contain' keeps the proportions of a logo that isn't square inside the square box. The corner
 * radius stays at 10 for every size.
 */
export const CompanyLogo = ({url, size = logoSize}: {url: AnyText; size?: number}) => (
  <NetworkImage
    url={url}
    fit="contain"
    loading={imageGround}
    placeholder="company_placeholder.svg"
    style={{width: size, height: size, borderRadius: 10}}
  />
)

/**
 * The logo appears only if the rendered address is a complete http or https address without
 * spaces. With a bare file name such as logo.png the row starts with the name, without a gap or a
 * placeholder.
 */
type CompanyRowProps = {name: string; logoUrl?: AnyText; hasArrow?: boolean; onPress: () => unknown}

/** A company or a category in a list. */
export const CompanyRow = ({name, logoUrl = '', hasArrow = false, onPress}: CompanyRowProps) => (
  <Tap onPress={onPress} reach={0} style={styles.row}>
    {/^https?:\/\/\S+$/.test(rendered(logoUrl)) && <CompanyLogo url={logoUrl} />}
    <Text style={[mediumTextStyle(kitNavyText), styles.grows]}>{name}</Text>
    {hasArrow && <Picture name="chevron-right.svg" width={20} height={20} color={kitBlue} />}
  </Tap>
)

/** Opens the terms, if the catalogue contains their address. */
export function TermsAcceptanceLine() {
  // The catalogue may not have been loaded yet. Until there is an address the sentence is still
  // shown, but its handler is null.
  const {text: address} = bills().terms
  return (
    <Tap role="link" onPress={address ? () => launchURL(address, 'externalApplication') : null} reach={4}>
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
        Al continuar estarás aceptando nuestros <Text style={{color: kitBlue}}>términos y condiciones</Text>
      </Text>
    </Tap>
  )
}

/**
 * empty fills its parent, so it is centred only if the parent has a height to fill. grows takes
 * the free width of a row, which keeps the arrow at the right edge.
 */
const styles = StyleSheet.create({
  empty: {flex: 1, alignItems: 'center', justifyContent: 'center', rowGap: 8, padding: 24},
  centred: {textAlign: 'center'},
  button: {marginTop: 20},
  // The caption may be a whole sentence and must leave space for the company's name.
  amount: {maxWidth: '45%', alignItems: 'flex-end', rowGap: 2},
  caption: {textAlign: 'right'},
  hidden: {opacity: 0},
  title: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  pill: {
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 24,
    backgroundColor: withOpacity(kitBlue, 0.03),
  },
  heading: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  row: {minHeight: 56, flexDirection: 'row', alignItems: 'center', columnGap: 12, paddingVertical: 8},
  grows: {flex: 1},
})
