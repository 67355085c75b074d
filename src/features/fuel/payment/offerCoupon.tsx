import {StyleSheet, View} from 'react-native'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogPrimaryAction, DialogTextAction} from '@/design/overlays/DialogActionButton'
import {DialogTitle} from '@/design/overlays/dialogParts'
import {brokenImage, NetworkImage} from '@/design/NetworkImage'
import {ask} from '@/design/questions'
import type {AnyText} from '@/values/records'

type OfferedCoupon = {imageUrl: AnyText; title: AnyText; primaryLabel: string}

/** Offers a coupon that came with the purchase. Returns "primary" to use it now, or "later". */
export function offerCoupon(options: OfferedCoupon): Promise<'primary' | 'later' | undefined> {
  return ask<'primary' | 'later'>(answer => (
    <DialogCard onClose={answer}>
      <CouponDialog {...options} />
    </DialogCard>
  )).answered
}

function CouponDialog({imageUrl, title, primaryLabel}: OfferedCoupon) {
  return (
    <View style={styles.dialog}>
      {!!imageUrl && (
        <NetworkImage
          url={imageUrl}
          placeholder="poc_tindra_eds_coupon_placeholder.svg"
          failure={brokenImage}
          style={styles.image}
        />
      )}
      <DialogTitle text={title} />
      <DialogTextAction label="Canjear más tarde" answer="later" />
      <DialogPrimaryAction label={primaryLabel} answer="primary" />
    </View>
  )
}

const styles = StyleSheet.create({
  dialog: {padding: 24, rowGap: 12},
  image: {width: '100%', aspectRatio: 686 / 272, borderRadius: 12},
})
