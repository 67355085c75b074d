import {observer} from 'mobx-react-lite'
import {Retry} from '../../design/notices/Retry'
import {OrvelLoader} from '../../design/OrvelLoader'
import {useStore} from './useStore'

/** Stands in the place of coupons or promotions as long as nobody knows which there are. */
export const CampaignsMissing = observer(function CampaignsMissing({title}: {title: string}) {
  const {isLoadingCampaigns, refreshCampaigns} = useStore()
  if (isLoadingCampaigns) return <OrvelLoader size={40} />
  return <Retry title={title} onPress={refreshCampaigns} />
})
