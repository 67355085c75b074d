/*
 * Shows the bank account form with a made-up list of banks, and a button that follows the validity
 * of the form.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {View} from 'react-native'
import {OrvelButton} from '../../design/OrvelButton'
import {BankAccountFields, BankAccountPicks, type BankOption} from '../wallet'
import {nothing, type Exhibits} from './exhibits'

const accountTypes = [
  {id: 1, name: 'Cuenta Vista'},
  {id: 2, name: 'Cuenta Corriente'},
  {id: 3, name: 'Cuenta de Ahorro'},
]
const places = ['del Norte', 'del Sur', 'de la Costa', 'de los Lagos', 'del Valle', 'de la Cordillera', 'del Puerto']

/**
 * The banks offer three, two or one account types in turn: index 0 keeps all, index 2 only `Cuenta
 * de Ahorro`, index 3 all again. Ids run from `001` to `007`.
 */
const banks: BankOption[] = places.map((place, index) => ({
  id: String(index + 1).padStart(3, '0'),
  name: `Banco ${place}`,
  accountTypes: accountTypes.slice(index % 3),
  imageUrl: '',
}))

export const wallet: Exhibits = {
  BankAccountFields: observer(function Account() {
    // Kept in state, so that choices survive a new render.
    const [picks] = useState(() => new BankAccountPicks(banks))
    return (
      <View style={{rowGap: 20}}>
        <BankAccountFields picks={picks} />
        <OrvelButton label="Continuar" wide onPressed={picks.formValid ? nothing : null} />
      </View>
    )
  }),
}
