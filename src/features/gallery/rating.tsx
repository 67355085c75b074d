/*
 * Supplies the section for rating a purchase and asking for help. Three buttons open the rating
 * flows with one shared sample purchase, and void discards the promises they return. The rating
 * cards are drawn in place from the same purchase, one live and one fixed at grade 4.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {HelpButton, openExperienceRating, openSurvey, RatingCard, showServiceRating} from '@/features/rating'
import type {Exhibits} from './exhibits'

const purchase = {
  codigoTx: 'compra-galeria',
  codigoEmpresa: 'ORVELCOMBUSTIBLE',
  tipoOrigen: 'COMBUSTIBLE_ASISTIDO',
  fechaTx: 1767225600000,
}

export const rating: Exhibits = {
  showServiceRating: () => (
    <OrvelButton size="normal" label="Tras un pago" onPressed={() => void showServiceRating(purchase)} />
  ),
  openSurvey: () => (
    <OrvelButton size="normal" label="Sin nota" onPressed={() => void openSurvey(purchase, {mode: 'pushed'})} />
  ),
  openExperienceRating: () => (
    <OrvelButton size="normal" label="Con motivos" onPressed={() => void openExperienceRating(purchase)} />
  ),
  RatingCard: function Receipt() {
    // 0 stands for not yet rated. onRated stores the given grade and skipping puts 0 back, so the
    // card can be tried again without leaving the section.
    const [grade, setGrade] = useState(0)
    const forget = () => setGrade(0)
    return <RatingCard purchase={purchase} grade={grade} mode="pushed" onSkip={forget} onRated={setGrade} />
  },
  'RatingCard: evaluada': () => <RatingCard purchase={purchase} grade={4} mode="pushed" onSkip={() => {}} />,
  HelpButton: () => (
    <View style={{height: 100}}>
      <HelpButton message="Hola, tengo una consulta sobre mis Cupones Brio" />
    </View>
  ),
}
