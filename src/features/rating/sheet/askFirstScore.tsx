/*
 * Asks for the first grade in a sheet and hands it back through a promise. A tap on a star reports
 * it, shows the chosen stars for 300 ms and then closes the sheet with that grade; closing the
 * sheet without a tap answers `undefined`.
 */
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {GradeStars} from '../GradeStars'
import {SheetTop} from '../SheetTop'

/** Returns the grade of the star that is tapped, or `undefined` when the sheet is closed. */
export function askFirstScore(logo: string, onStar: () => void): Promise<number | undefined> {
  return ask<number>(answer => <RatingQuickSheet logo={logo} onStar={onStar} onClose={answer} />, 'sheet').answered
}

type RatingQuickSheetProps = {logo: string; onStar: () => void; onClose: (score?: number) => void}

function RatingQuickSheet({logo, onStar, onClose}: RatingQuickSheetProps) {
  // 0 stands for no choice yet, so a real grade has to be above 0.
  const [score, setScore] = useState(0)
  const choose = (chosen: number) => {
    // Ignores further taps during the delay, which would otherwise report a second star and close
    // the sheet again.
    if (score) return
    onStar()
    setScore(chosen)
    // Closes with a delay, so that the user sees the chosen stars.
    setTimeout(() => onClose(chosen), 300)
  }
  return (
    <Sheet onClose={onClose} style={styles.sheet}>
      <SheetTop />
      <View style={styles.logo}>
        <Picture name={logo} width={48} height={48} />
      </View>
      <Heading size={24} style={styles.title}>
        ¿Cómo evaluarías tu experiencia?
      </Heading>
      <GradeStars grade={score} onSelect={choose} />
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingTop: 20, paddingBottom: 56},
  logo: {alignItems: 'center', marginTop: 20, marginBottom: 8},
  title: {textAlign: 'center', marginBottom: 32},
})
