/*
 * Supplies the section of mixed building blocks: tabs, tiles, chips, amounts, coupons, summary
 * cards and the like. Exhibits for controls that take a value and report changes are function
 * components with their own useState, which feeds the value in and receives the change. The others
 * are plain arrows with fixed sample props. No state is shared between exhibits, so trying one
 * leaves the rest as they were.
 */
import {useState} from 'react'
import {Text, View} from 'react-native'
import {ChoiceChip} from '@/design/controls/ChoiceChip'
import {askAmount} from '@/design/fields/AmountEntrySheet'
import {AmountField} from '@/design/fields/AmountField'
import {SearchField} from '@/design/fields/SearchField'
import {Badge} from '@/design/notices/Badge'
import {CouponCarousel} from '@/design/purchases/CouponCarousel'
import {InitialsAvatar} from '@/design/pictures/InitialsAvatar'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitErrorRed} from '@/design/palette'
import {PopInAmountText} from '@/design/purchases/PopInAmountText'
import {ProductSummaryCard, ProductSummaryLine} from '@/design/purchases/ProductSummaryCard'
import {QrCode} from '@/design/pictures/QrCode'
import {SlideToFinishControl} from '@/design/controls/SlideToFinishControl'
import {SlidingRow} from '@/design/lists/SlidingRow'
import {SummaryCardView} from '@/design/purchases/SummaryCard'
import {Switch} from '@/design/controls/Switch'
import {Tabs} from '@/design/controls/Tabs'
import {bodyTextStyle14} from '@/design/text'
import {Tile} from '@/design/Tile'
import {nothing} from './exhibits'
import type {Exhibits} from './exhibits'

/**
 * The title doubles as the id, so titles have to stay distinct for chosenId to point at a single
 * coupon. Building the array at module level also keeps it the same object from one render to the
 * next.
 */
const coupons = ['Café', 'Lavado'].map(title => ({id: title, title, imageUrl: '', expiry: '05 Marzo 2026'}))

export const blocks: Exhibits = {
  Switch: function Both() {
    const [isOn, setIsOn] = useState(true)
    return <Switch isOn={isOn} onChange={setIsOn} label="Avisos" />
  },
  Tabs: function Halves() {
    // Holds a tab key and not its label, so the initial value has to match one of the keys in the
    // tabs array.
    const [chosen, choose] = useState('now')
    const tabs = [
      {key: 'now', label: 'Vigentes'},
      {key: 'past', label: 'Anteriores', isMarked: true},
    ]
    return <Tabs tabs={tabs} chosen={chosen} onChoose={choose} />
  },
  'Tile, Badge': function Tiles() {
    // Read and flipped by the middle tile alone. The first tile has a handler that does nothing,
    // which is enough to make it a pressable example, and the faint one has no handler.
    const [isChosen, setIsChosen] = useState(true)
    return (
      <View style={{rowGap: 8}}>
        <Tile
          picture="car"
          title="Se abre"
          text="Con una flecha"
          badge={<Badge text="Activa" color={kitBlue} />}
          onPress={nothing}
        />
        <Tile picture="car" title="Se elige" isChosen={isChosen} onPress={() => setIsChosen(!isChosen)} />
        <Tile picture="car" title="Ya pasó" badge={<Badge text="Vencida" color={kitErrorRed} />} isFaint />
      </View>
    )
  },
  ChoiceChip: function Amounts() {
    // Holds the label itself, so one of the two amount chips is on at a time. Pressing the chip
    // that is already on stores the same string and changes nothing. The Otro monto chip stays out
    // of this choice, as its handler does nothing.
    const [chosen, choose] = useState('$5.000')
    return (
      <View style={{flexDirection: 'row', flexWrap: 'wrap', gap: 8}}>
        {['$5.000', '$10.000'].map(label => (
          <ChoiceChip key={label} label={label} isOn={label === chosen} onPress={() => choose(label)} />
        ))}
        <ChoiceChip label="Otro monto" onPress={nothing} />
      </View>
    )
  },
  'AmountField, askAmount': function Amount() {
    // Shared by the field and the sheet, so an amount from either shows in the field. The field is
    // marked wrong strictly above 9000: 9000 passes and 9001 is marked.
    const [pesos, setPesos] = useState(5000)
    // A null or undefined answer puts back the amount from the render in which the button was
    // pressed. An answer of 0 is kept, because ?? replaces only null and undefined.
    const ask = async () =>
      setPesos((await askAmount({title: 'Otro monto', description: 'Hasta $9.000', max: 9000})) ?? pesos)
    return (
      <>
        <AmountField pesos={pesos} onChange={setPesos} digits={5} isWrong={pesos > 9000} />
        <OrvelButton label="Otro monto" onPressed={ask} />
      </>
    )
  },
  SearchField: function Search() {
    const [text, setText] = useState('')
    return <SearchField hint="Buscar" value={text} onChange={setText} autoFocus={false} />
  },
  CouponCarousel: function Coupons() {
    // Undefined stands for no chosen coupon. Toggling Café stores its id, toggling it again
    // matches the stored id and goes back to undefined, and toggling Lavado in between replaces
    // it, so at most one is chosen.
    const [chosen, choose] = useState<string>()
    return (
      <CouponCarousel
        coupons={coupons}
        chosenId={chosen}
        onToggle={id => choose(id === chosen ? undefined : id)}
        margin={0}
      />
    )
  },
  // count and quantity are separate props, both written as 2; nothing here derives one from the
  // other, so change them together.
  ProductSummaryCard: () => (
    <ProductSummaryCard icon="car" count={2}>
      <ProductSummaryLine name="Café" quantity={2} amount={3980} />
    </ProductSummaryCard>
  ),
  SummaryCardView: () => (
    <SummaryCardView
      card={{
        title: 'Bencina',
        logo: 'car',
        first: {figure: '$45.000', label: 'Gastados'},
        second: {figure: '32', unit: ' L', label: 'Cargados'},
      }}
    />
  ),
  SlidingRow: function Row() {
    // The setter goes straight to onSlide, so whatever value the row reports becomes its next
    // isOpen. The row starts closed.
    const [isOpen, slide] = useState(false)
    return (
      <SlidingRow isOpen={isOpen} onSlide={slide} action={<Text style={bodyTextStyle14(kitErrorRed)}>Borrar</Text>}>
        <Tile picture="car" title="Desliza hacia la izquierda" />
      </SlidingRow>
    )
  },
  SlideToFinishControl: () => <SlideToFinishControl onFinish={nothing} />,
  PopInAmountText: () => <PopInAmountText text="$5.000" />,
  InitialsAvatar: () => <InitialsAvatar names={['Ana', 'Rojas']} />,
  QrCode: () => <QrCode text="https://orvel.example" size={160} />,
}
