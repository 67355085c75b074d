import {observer} from 'mobx-react-lite'
import {StyleSheet} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {Screen} from '@/design/Screen'
import {AmplitudService} from '@/platform/analytics'
import {withThousandsDots} from '@/values/thousands'
import {wallet} from '../WalletStore'
import {BankAccountFields} from './BankAccountFields'
import type {BankAccountPicks} from './BankAccountPicks'

type NewBankContactPageProps = {
  picks: BankAccountPicks
  onContinue: () => unknown
  title?: string
  /** The account is kept already, and only changed. */
  isKnown?: boolean
}

/** The bank account of somebody to whom money is to be transferred for the first time. */
export const NewBankContactPage = observer(function NewBankContactPage({
  picks,
  onContinue,
  title = 'Agregar nuevo contacto',
  isKnown,
}: NewBankContactPageProps) {
  const firstDay = withThousandsDots(wallet().limits.tefTercero.firstMax)
  const goOn = () => {
    if (!isKnown) AmplitudService.logEvent('ingresarDatosBancariosTef')
    return onContinue()
  }
  return (
    <Screen
      title={title}
      bottom={<OrvelButton label="Continuar" wide onPressed={picks.formValid ? goOn : null} />}
      contentStyle={styles.content}
    >
      <Heading size={14}>Datos de la cuenta bancaria</Heading>
      <BankAccountFields picks={picks} isNumberFixed={isKnown} />
      {!isKnown && (
        <OrvelInfoBanner
          iconName="info_circle.svg"
          text={`Por tu seguridad, la primera transferencia a una nueva cuenta no podrá exceder los $${firstDay} durante las primeras 24 horas.`}
        />
      )}
    </Screen>
  )
})

const styles = StyleSheet.create({content: {rowGap: 20}})
