import {observer} from 'mobx-react-lite'
import {StyleSheet} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {Picture} from '@/design/Picture'
import {PageScroll} from '@/design/lists/PageScroll'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Loaded} from '@/design/loading/Loaded'
import {useReturn} from '@/design/loading/useLoadable'
import {EmptyTab} from '../EmptyTab'
import {remittances} from '../RemittancesStore'
import {AddRecipientRow} from './AddRecipientRow'
import {logAddRecipient, openAddRecipient} from './openAddRecipient'
import {openRecipientDetail} from './openRecipientDetail'
import {RecipientTile} from './RecipientTile'

const add = () => {
  openAddRecipient()
  logAddRecipient('Destinatarios')
}

export const RecipientsTab = observer(function RecipientsTab() {
  const {savedRecipients, recipients, isOffered} = remittances()
  const {drawn, follow} = useGrowingList()
  useReturn(savedRecipients.load)
  return (
    <PageScroll onScroll={event => follow(event, recipients.length)} contentContainerStyle={styles.list}>
      <Loaded of={savedRecipients}>
        {() =>
          recipients.length ? (
            <>
              <AddRecipientRow onPress={add} />
              {recipients.slice(0, drawn).map(recipient => (
                <RecipientTile
                  key={recipient.destinatario_id}
                  recipient={recipient}
                  isFaded={!isOffered(recipient)}
                  onPress={() => openRecipientDetail(recipient)}
                />
              ))}
            </>
          ) : (
            <NoRecipients />
          )
        }
      </Loaded>
    </PageScroll>
  )
})

const NoRecipients = () => (
  <EmptyTab picture="people-outline.svg" title="Sin destinatarios" text="Aún no tienes destinatarios frecuentes">
    <OrvelButton
      label="Agregar destinatario"
      leadingIcon={({color}) => <Picture name="plus_sign" width={20} height={20} color={color} />}
      onPressed={add}
    />
  </EmptyTab>
)

const styles = StyleSheet.create({list: {flexGrow: 1, paddingHorizontal: 12, paddingVertical: 16, rowGap: 4}})
