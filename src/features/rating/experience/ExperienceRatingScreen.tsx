/*
 * Asks for a grade, then a category, then reasons and a comment, with each answer revealing the
 * next part. The answers live in `ExperienceState`: the observed components read them from it and
 * call its setters, so a new grade or category redraws what depends on it. When a new grade does
 * not offer the chosen category, the state clears it and the reasons disappear again. The page
 * sends nothing itself; its bottom button calls `onFinish`.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {Motion} from '@/design/motion/Motion'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitBannerBlue, kitGreyText, kitNavy, kitOptionBorder, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {buildTextStyle, captionTextStyle12} from '@/design/text'
import type {AnyText} from '@/values/records'
import {CommentField} from '../CommentField'
import {GradeStars} from '../GradeStars'
import {captionsOf, type CategoryVariant} from '../grades'
import type {ExperienceState} from './ExperienceState'

type Props = {rating: ExperienceState}

export const ExperienceRatingScreen = observer(function ExperienceRatingScreen({
  rating,
  onFinish,
}: Props & {onFinish: () => unknown}) {
  // Grade 0 means that no star is chosen yet, and the button then gets no handler. Only the grade
  // is tested, so category, reasons and comment are optional.
  const finish = rating.grade ? onFinish : undefined
  return (
    <Screen
      title="Evalúa tu experiencia"
      background={kitBannerBlue}
      margin={16}
      contentStyle={styles.page}
      bottom={<OrvelButton label="Finalizar" wide onPressed={finish} />}
    >
      <Motion frames={[{x: 300}, {x: 0}]} ms={300} style={styles.group}>
        <View style={styles.stars}>
          <GradeStars
            grade={rating.grade}
            captions={captionsOf(rating.grades)}
            onSelect={rating.setGrade}
            pictures={stars}
          />
        </View>
        {!!rating.description && <Bubble text={rating.description} isAnswer />}
      </Motion>
      {!!rating.grade && (
        <Motion frames={[{x: -300}, {x: 0}]} ms={300} style={styles.group}>
          <Bubble text="¿Por qué? 🤔" />
          <Categories rating={rating} />
        </Motion>
      )}
      {!!rating.category && <Reasons rating={rating} />}
    </Screen>
  )
})

const stars = {on: 'lib/assets/dark_start.png', off: 'lib/assets/light_start.png'}

/** A speech bubble: the page looks like a chat, with the user's answers on the right. */
function Bubble({text, isAnswer = false}: {text: AnyText; isAnswer?: boolean}) {
  // The styles of an answer come second and override the first ones, so they name only what
  // differs. `answerPoint` has to reset `left` to 'auto': with both `left` and `right` at -4, the
  // view would stretch across the bubble.
  return (
    <View style={[styles.bubble, isAnswer && styles.answer]}>
      <Text style={buildTextStyle({color: kitNavy, size: 14, weight: isAnswer ? 700 : 500})}>{text}</Text>
      <View style={[styles.point, isAnswer && styles.answerPoint]}>
        <Picture name={`lib/assets/${isAnswer ? 'green_point' : 'point'}.png`} width={12} height={12} />
      </View>
    </View>
  )
}

/**
 * The name serves as key and as value, so two categories of one grade must not share it. Once a
 * category is chosen, all cards lose their tall style. A tap on the chosen card also goes through
 * `setCategory`, which empties the ticked reasons.
 */
const Categories = observer(function Categories({rating}: Props) {
  return (
    <ChoiceGroup label="¿Por qué?" style={styles.categories}>
      {rating.categories.map(category => (
        <CategoryCard
          key={category.nombre}
          category={category}
          isChosen={category.nombre === rating.category}
          isSmall={!!rating.category}
          onPress={() => rating.setCategory(category.nombre)}
        />
      ))}
    </ChoiceGroup>
  )
})

/**
 * Picture names by category id. An id without an entry, such as 3, gets 'celular' in
 * `CategoryCard`.
 */
const icons: Record<number, string | undefined> = {1: 'atendedor', 2: 'surtidor', 4: 'tindra_eval'}

type CategoryCardProps = {category: CategoryVariant; isChosen: boolean; isSmall: boolean; onPress: () => void}

/**
 * Each card has a border of 3 that is transparent until the card is chosen, so choosing one
 * changes the colour and does not shift the content.
 */
function CategoryCard({category: {id, nombre}, isChosen, isSmall, onPress}: CategoryCardProps) {
  return (
    <Tap
      role="radio"
      checked={isChosen}
      onPress={onPress}
      reach={4}
      style={[styles.category, !isSmall && styles.tall, isChosen && styles.chosen]}
    >
      <Picture name={`lib/assets/${icons[id] ?? 'celular'}.png`} width={36} height={36} />
      <Text style={[captionTextStyle12(kitGreyText), styles.name]}>{nombre}</Text>
    </Tap>
  )
}

/**
 * The reasons belong to the chosen category. If it offers none, the heading is left out but the
 * comment field stays, so the user can still write something.
 */
const Reasons = observer(function Reasons({rating}: Props) {
  return (
    <View style={styles.group}>
      {rating.offeredTopics.length > 0 && <Bubble text="Selecciona el motivo" />}
      <View style={styles.topics}>
        {rating.offeredTopics.map(topic => {
          // `topics` holds the texts themselves, so a reason is recognised by its exact wording,
          // which is also its key.
          const isChosen = rating.topics.includes(topic)
          return (
            <Tap
              key={topic}
              role="checkbox"
              checked={isChosen}
              onPress={() => rating.toggleTopic(topic)}
              reach={4}
              style={[styles.topic, isChosen && styles.ticked]}
            >
              {isChosen && <Picture name="gray_check_icon.svg" width={15} height={15} />}
              <Text style={buildTextStyle({size: 14, weight: 500})}>{topic}</Text>
            </Tap>
          )
        })}
      </View>
      <CommentField
        label="Déjanos un comentario"
        hint="Déjanos un comentario"
        value={rating.comment}
        onChange={rating.setComment}
        longest={150}
      />
    </View>
  )
})

/**
 * `overflow` on the page clips the groups while they slide in from 300 to the right or left. The
 * look of `category` and `topic` is the unselected one, which `chosen` and `ticked` override.
 */
const styles = StyleSheet.create({
  page: {rowGap: 20, paddingTop: 12, overflow: 'hidden'},
  group: {rowGap: 16},
  stars: {paddingVertical: 16, borderRadius: 18, backgroundColor: kitWhite},
  bubble: {
    alignSelf: 'flex-start',
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 18,
    borderBottomLeftRadius: 4,
    backgroundColor: kitWhite,
  },
  answer: {
    alignSelf: 'flex-end',
    borderBottomLeftRadius: 18,
    borderBottomRightRadius: 4,
    backgroundColor: '#D5F7E5',
  },
  point: {position: 'absolute', bottom: -4, left: -4},
  answerPoint: {left: 'auto', right: -4},
  categories: {flexDirection: 'row', columnGap: 10},
  category: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    rowGap: 6,
    paddingVertical: 5,
    borderWidth: 3,
    borderColor: 'transparent',
    borderRadius: 18,
    backgroundColor: '#24328C14',
  },
  tall: {minHeight: 110, paddingVertical: 20},
  chosen: {borderColor: kitBlue},
  name: {textAlign: 'center'},
  topics: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  topic: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 6,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 24,
    backgroundColor: kitWhite,
  },
  ticked: {borderColor: kitBlue},
})
